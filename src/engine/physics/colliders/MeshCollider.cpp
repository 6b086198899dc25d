#include "engine/physics/colliders/MeshCollider.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(MeshCollider);

namespace {
constexpr float kSkin = 0.01f;  // by which the library makes hulls and meshes thicker

// A mesh together with the triangles that it reads from.
struct OwnMesh {
    btTriangleMesh triangles;
};
struct MeshShape : private OwnMesh, public btBvhTriangleMeshShape {
    MeshShape(const std::vector<Vec3>& vertices, const std::vector<int>& corners)
        : btBvhTriangleMeshShape(Fill(triangles, vertices, corners), true) {
        setMargin(kSkin);
    }
    static btTriangleMesh* Fill(btTriangleMesh& mesh, const std::vector<Vec3>& vertices,
                                const std::vector<int>& corners) {
        for (std::size_t i = 0; i + 2 < corners.size(); i += 3)
            mesh.addTriangle(ToBullet(vertices.at(corners[i])), ToBullet(vertices.at(corners[i + 1])),
                             ToBullet(vertices.at(corners[i + 2])));
        return &mesh;
    }
};
}  // namespace

void MeshCollider::SetMesh(std::vector<Vec3> vertices, std::vector<int> triangles) {
    _vertices = std::move(vertices);
    _triangles = std::move(triangles);
    Remake();
}

const std::vector<Vec3>& MeshCollider::Vertices() const {
    const auto* source = _vertices.empty() ? Owner().GetComponent<MeshSource>() : nullptr;
    return source ? source->MeshVertices() : _vertices;
}

const std::vector<int>& MeshCollider::Triangles() const {
    const auto* source = _vertices.empty() ? Owner().GetComponent<MeshSource>() : nullptr;
    return source ? source->MeshTriangles() : _triangles;
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape() const {
    const std::vector<Vec3>& vertices = Vertices();
    if (vertices.empty()) return std::make_unique<btSphereShape>(kSkin);  // until it is given one
    if (!_isConvex && !IsTrigger() && !Triangles().empty() && !Owner().GetComponentInParents<RigidBody>())
        return std::make_unique<MeshShape>(vertices, Triangles());
    auto hull = std::make_unique<btConvexHullShape>();
    for (const Vec3& vertex : vertices) hull->addPoint(ToBullet(vertex), false);
    hull->setMargin(kSkin);
    hull->recalcLocalAabb();
    return hull;
}

float MeshCollider::Radius() const {
    const std::vector<Vec3>& vertices = Vertices();
    if (vertices.empty()) return 0;
    Bounds bounds{vertices[0]};
    for (const Vec3& vertex : vertices) bounds.Encapsulate(vertex);
    float farthest = 0;
    for (const Vec3& vertex : vertices) farthest = std::max(farthest, glm::distance(bounds.center, vertex));
    return farthest;
}
