#pragma once
#include "engine/physics/colliders/Collider.h"
#include "engine/render/surfaces/Mesh.h"

// Any form: curved walls as they are, and on a body or when asked for, the hull around all vertices. Without a mesh of
// its own it takes the one that its object shows. Straight walls are better made of boxes, which let nothing be
// squeezed through.
class MeshCollider : public Collider {
public:
    void SetMesh(Mesh* mesh);
    float Radius() const override;

    FIELDS_OF(Collider, (_mesh, "mesh"), (_isConvex, "isConvex"))

private:
    std::unique_ptr<btCollisionShape> MakeShape() const override;
    const Mesh* Form() const;

    Link<Mesh> _mesh;
    bool _isConvex = false;
};
