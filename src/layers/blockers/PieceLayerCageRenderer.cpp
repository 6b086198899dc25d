#include "layers/blockers/PieceLayerCageRenderer.h"

REGISTER_COMPONENT(PieceLayerCageRenderer);

void PieceLayerCageRenderer::InitWithContent(PieceLayerRenderer* content, float contentScale, int health,
                                             const PieceLogic& owner) {
    std::vector<Link<MeshRenderer>> healthPieces;
    for (const Link<PieceLayerLifePart>& piece : _healthPieces) {
        piece->Enable(true);
        healthPieces.emplace_back(piece->Renderer());
    }
    _commonRenderer.emplace(*Renderer(), *_animator, *_contentRoot, content, contentScale, health, owner, healthPieces);
    _woodFx->Owner().SetActive(false);
}

void PieceLayerCageRenderer::DeInitContent() {
    if (_commonRenderer) _commonRenderer->DeInit();
    _commonRenderer.reset();
}

void PieceLayerCageRenderer::Hit(int currentHealth, float size) {
    if (currentHealth == 0) {
        _brokenRendererTemplate->CreateEffect(Owner(), size).Explode(_explosionForce, _explosionForceUpwards, false);
    } else if (currentHealth < int(std::size(HIT_ANIM_TRIGGERS))) {
        PieceLayerPartsRenderer::Hit(currentHealth, size);
    }
    _woodFx->Owner().SetActive(true);
    _woodFx->Clear();
    _woodFx->Stop();
    _woodFx->Play();
}
