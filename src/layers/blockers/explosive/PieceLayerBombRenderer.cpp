/*
 * Shows the health of a bomb by a number in its animator and by loose parts that fly off. Explode
 * only sets that number to zero and keeps the callback; the animation event later makes the debris
 * and calls it.
 */
#include "layers/blockers/explosive/PieceLayerBombRenderer.h"

#include "engine/animation/AwaitedEvents.h"

REGISTER_COMPONENT(PieceLayerBombRenderer);
AWAITS_EVENTS(PieceLayerBombRenderer, "AnimationHaveExploded");

void PieceLayerBombRenderer::Init(int health) {
    _onExplosionDone = nullptr;
    ShowHealthPieces(health);
    SetLife(health);
}

void PieceLayerBombRenderer::ShowHealthPieces(int health) {
    // The last hit has no part of its own: at health 3 parts 0 and 1 show, at health 1 none.
    for (int i = 0; i < int(_healthPieces.size()); ++i) _healthPieces[i]->Enable(i < health - 1);
}

void PieceLayerBombRenderer::Hit(int currentHealth) {
    constexpr int kCalm = 3;
    constexpr float kForce = 1000, kUpwards = 0.1f;
    // Begins at the first part the health no longer covers, so a hit of several points throws them
    // all off: from 4 to 2, parts 1 and 2 go. Parts no longer live are passed over.
    for (int i = std::max(currentHealth - 1, 0); i < int(_healthPieces.size()); ++i)
        if (_healthPieces[i]->Renderer()->IsLive()) _healthPieces[i]->Explode(1, kForce, kUpwards, false);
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
    // Emptied before the call, so a repeated event can't report the same blast twice.
    if (const auto done = std::exchange(_onExplosionDone, nullptr)) done();
}
