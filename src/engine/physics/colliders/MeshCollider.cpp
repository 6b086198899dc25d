#include "engine/physics/colliders/MeshCollider.h"

#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Bullet.h"
#include "engine/render/drawables/MeshRenderer.h"

REGISTER_COMPONENT(MeshCollider);

namespace {
constexpr float kSkin = 0.01f;  // by which the library makes hulls and meshes thicker

// A mesh together with the triangles that it reads from.
struct OwnMesh {
    btTriangleMesh triangles;
};
struct MeshShape : private OwnMesh, public btBvhTriangleMeshShape {
    explicit MeshShape(const Mesh& mesh) : btBvhTriangleMeshShape(Fill(triangles, mesh), true) { setMargin(kSkin); }
    static btTriangleMesh* Fill(btTriangleMesh& filled, const Mesh& mesh) {
        const auto corner = [&](std::size_t i) { return ToBullet(mesh.vertices.at(mesh.triangles[i]).position); };
        for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3)
            filled.addTriangle(corner(i), corner(i + 1), corner(i + 2));
        return &filled;
    }
};
}  // namespace

void MeshCollider::SetMesh(Mesh* mesh) {
    _mesh = mesh;
    Remake();
}

const Mesh* MeshCollider::Form() const {
    if (_mesh) return _mesh.Get();
    const auto* shown = Owner().GetComponent<MeshRenderer>();
    return shown ? shown->GetMesh() : nullptr;
}

std::unique_ptr<btCollisionShape> MeshCollider::MakeShape() const {
    const Mesh* form = Form();
    if (!form || form->vertices.empty()) return std::make_unique<btSphereShape>(kSkin);  // until it is given one
    if (!_isConvex && !IsTrigger() && !form->triangles.empty() && !Owner().GetComponentInParents<RigidBody>())
        return std::make_unique<MeshShape>(*form);
    auto hull = std::make_unique<btConvexHullShape>();
    for (const MeshVertex& vertex : form->vertices) hull->addPoint(ToBullet(vertex.position), false);
    hull->setMargin(kSkin);
    hull->recalcLocalAabb();
    return hull;
}

float MeshCollider::Radius() const {
    const Mesh* form = Form();
    float farthest = 0;
    if (form)
        for (const MeshVertex& vertex : form->vertices)
            farthest = std::max(farthest, glm::distance(form->LocalBounds().center, vertex.position));
    return farthest;
}
