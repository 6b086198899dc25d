#pragma once
#include "engine/render/Drawable.h"
#include "engine/render/surfaces/Mesh.h"

// Shows a shape with a material at the place of its object.
class MeshRenderer : public Drawable {
public:
    Mesh* GetMesh() const { return _mesh.Get(); }
    void SetMesh(Mesh* mesh);

    Bounds LocalBounds() const { return _mesh ? _mesh->LocalBounds() : Bounds(); }
    Bounds WorldBounds() const override;
    void Draw(const View& view) override;

    FIELDS_OF(Drawable, (_mesh, "mesh"))

private:
    Link<Mesh> _mesh;
    mutable Bounds _bounds;
    mutable std::uint32_t _boundsMoves = 0;
};
