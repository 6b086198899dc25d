#pragma once
#include "engine/physics/colliders/Collider.h"

// A component that knows the shape of its object, like the one that draws its mesh.
class MeshSource {
public:
    virtual ~MeshSource() = default;
    virtual const std::vector<Vec3>& MeshVertices() const = 0;
    virtual const std::vector<int>& MeshTriangles() const = 0;  // three vertices each, clockwise seen from outside
};

// Any form: curved walls as they are, and on a body or when asked for, the hull around all vertices. Without a mesh of
// its own it takes that of its object. Straight walls are better made of boxes, which let nothing be squeezed through.
class MeshCollider : public Collider {
public:
    void SetMesh(std::vector<Vec3> vertices, std::vector<int> triangles);
    float Radius() const override;

    FIELDS_OF(Collider, (_vertices, "vertices"), (_triangles, "triangles"), (_isConvex, "isConvex"))

private:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
    const std::vector<Vec3>& Vertices() const;
    const std::vector<int>& Triangles() const;

    std::vector<Vec3> _vertices;
    std::vector<int> _triangles;
    bool _isConvex = false;
};
