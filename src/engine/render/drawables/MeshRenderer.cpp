/*
 * Draws a mesh at its object's transform and keeps the world bounds until the object's count of
 * moves differs from the one they were made for.
 */
#include "engine/render/drawables/MeshRenderer.h"

#include "engine/render/Graphics.h"

REGISTER_COMPONENT(MeshRenderer);

void MeshRenderer::SetMesh(Mesh* mesh) {
    _mesh = mesh;
    _boundsMoves = 0;
}

Bounds MeshRenderer::WorldBounds() const {
    const Mat4& place = Owner().LocalToWorld();
    if (_boundsMoves != Owner().Moves()) _bounds = LocalBounds().Transformed(place);
    _boundsMoves = Owner().Moves();
    return _bounds;
}

void MeshRenderer::Draw(const View&) {
    if (_mesh && _material) Graphics::Draw(*_mesh, Owner().LocalToWorld(), *_material, &_properties);
}
