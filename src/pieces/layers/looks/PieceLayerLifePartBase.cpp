/*
 * Swaps a whole part for its fragments and back. BrokenRenderer hides the mesh and makes the
 * fragments once; Enable shows the mesh again and forgets them.
 */
#include "pieces/layers/looks/PieceLayerLifePartBase.h"

void PieceLayerLifePartBase::FindRenderer() {
    // Looks among inactive objects as well, because the mesh may be switched off.
    if (!_meshRenderer) _meshRenderer = Owner().GetComponentWithin<MeshRenderer>(SceneObject::Inactive);
}

void PieceLayerLifePartBase::Enable(bool enable) {
    FindRenderer();
    if (enable && _meshRenderer) _meshRenderer->Owner().SetActive(true);
    Owner().SetActive(enable);
    // The fragments are let go, not destroyed: they end by themselves, and the next break makes
    // new ones.
    _createdBrokenRenderer = nullptr;
}

void PieceLayerLifePartBase::SetLocalRotation(const Quat& rotation) {
    // Has no effect before the part is broken.
    if (_createdBrokenRenderer) _createdBrokenRenderer->Owner().SetLocalRotation(rotation);
}

void PieceLayerLifePartBase::SetTextureOffset(float x, float y, ShaderProperty property) {
    FindRenderer();
    if (_meshRenderer) _meshRenderer->Properties().SetVector(property, {1, 1, x, y});
}

PieceLayerBrokenRenderer& PieceLayerLifePartBase::BrokenRenderer(const PieceLayerBrokenRenderer& original, float size) {
    if (!_createdBrokenRenderer) {
        if (_meshRenderer) _meshRenderer->Owner().SetActive(false);
        _createdBrokenRenderer = original.CreateEffect(Owner(), size);
    }
    return *_createdBrokenRenderer;
}
