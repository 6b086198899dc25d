#include "layers/blockers/PieceLayerCageRenderer.h"

REGISTER_COMPONENT(PieceLayerCageRenderer);

void PieceLayerCageRenderer::InitWithContent(PieceLayerRenderer* content, float contentScale, int health,
                                             RendererWithPieceInside::OwnerState getOwnerState) {
    _healthPiecesMeshRenderers.clear();
    for (const Link<PieceLayerLifePart>& piece : _healthPieces) {
        piece->Enable(true);
        _healthPiecesMeshRenderers.emplace_back(piece->Renderer());
    }
    _commonRenderer.emplace(*Renderer(), *_animator, *_contentRoot, content, contentScale, health,
                            std::move(getOwnerState), _healthPiecesMeshRenderers);
    _woodFx->Owner().SetActive(false);
}

void PieceLayerCageRenderer::DeInitContent() {
    if (_commonRenderer) _commonRenderer->DeInit();
    _commonRenderer.reset();
}

void PieceLayerCageRenderer::Hit(int currentHealth, float size) {
    if (currentHealth == 0) {
        _brokenRendererTemplate->CreateEffect(Owner(), size).Explode(_explosionForce, _explosionForceUpwards, false);
        if (_onDeathAnimationDone) _onDeathAnimationDone();
    } else if (currentHealth < int(std::size(HIT_ANIM_TRIGGERS))) {
        PieceLayerPartsRenderer::Hit(currentHealth, size);
    }
    _woodFx->Owner().SetActive(true);
    _woodFx->Clear();
    _woodFx->Stop();
    _woodFx->Play();
}

void PieceLayerCageRenderer::OnInitForUi() {
    if (_commonRenderer) _commonRenderer->OnInitForUi(Owner());
}
