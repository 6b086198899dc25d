#include "layers/blockers/PieceLayerIceRenderer.h"

REGISTER_COMPONENT(PieceLayerIceRenderer);

void PieceLayerIceRenderer::InitWithContent(PieceLayerRenderer* content, float contentScale, int health,
                                            const PieceLogic& owner) {
    _commonRenderer.emplace(*Renderer(), *_animator, *_contentRoot, content, contentScale, health, owner,
                            _healthPieces);
}

void PieceLayerIceRenderer::DeInitContent() {
    if (_commonRenderer) _commonRenderer->DeInit();
    _commonRenderer.reset();
}

void PieceLayerIceRenderer::Hit(int currentHealth, float size) {
    if (currentHealth >= int(std::size(HIT_ANIM_TRIGGERS))) return;
    if (currentHealth == 0) {
        Renderer()->SetEnabled(false);
        _brokenRendererTemplate->CreateEffect(Owner(), size);
        return;
    }
    SetHealth(currentHealth);
    _animator->SetEnabled(true);
    _animator->SetTrigger(HIT_ANIM_TRIGGERS[currentHealth]);
}
