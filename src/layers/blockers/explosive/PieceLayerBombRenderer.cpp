#include "layers/blockers/explosive/PieceLayerBombRenderer.h"

#include "engine/animation/AwaitedEvents.h"

REGISTER_COMPONENT(PieceLayerBombRenderer);
AWAITS_EVENTS(PieceLayerBombRenderer, "AnimationHaveExploded");

void PieceLayerBombRenderer::Init(int health) {
    _onExplosionDone = nullptr;
    SetLife(health);
}

void PieceLayerBombRenderer::Hit(int currentHealth) {
    constexpr int kCalm = 3;
    if (currentHealth < kCalm) SetLife(currentHealth);
}

void PieceLayerBombRenderer::SetLife(int health) {
    _animator->SetEnabled(true);
    _animator->SetNumber(Life, float(health));
}

void PieceLayerBombRenderer::Explode(std::function<void()> onExplosionDone, float size) {
    SetLife(0);
    _onExplosionDone = std::move(onExplosionDone);
    _size = size;
}

void PieceLayerBombRenderer::AnimationHaveExploded() {
    if (_brokenRendererTemplate) _brokenRendererTemplate->CreateEffect(Owner(), _size);
    if (const auto done = std::exchange(_onExplosionDone, nullptr)) done();
}
