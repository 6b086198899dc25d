#include "layers/blockers/cannons/PieceLayerCannonRenderer.h"

#include "engine/animation/AwaitedEvents.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerCannonRenderer);
AWAITS_EVENTS(PieceLayerCannonRenderer, "OnShootAnimationEvent", "OnShootAnimationFinished",
              "OnDeathAnimationFinished");

void PieceLayerCannonRenderer::Init(int health, Callback onDeathAnimationDone, Callback onShootAnimationEvent,
                                    Callback onShootAnimationDone) {
    _onDeathAnimationDone = std::move(onDeathAnimationDone);
    _onShootAnimationEvent = std::move(onShootAnimationEvent);
    _onShootAnimationDone = std::move(onShootAnimationDone);
    _isGonnaDie = false;
    ShowHealthPieces(health);
}

void PieceLayerCannonRenderer::ShowHealthPieces(int health) {
    for (int i = 0; i < int(_healthPieces.size()); ++i) _healthPieces[i]->SetEnabled(i < health - 1);
}

void PieceLayerCannonRenderer::Shoot(int shotsLeft) {
    if (shotsLeft < 1) return;
    _animator->SetEnabled(true);
    for (const AnimatorName trigger : HIT_ANIM_TRIGGERS) _animator->ResetTrigger(trigger);
    _animator->SetTrigger(Shoot1);
    _isGonnaDie = shotsLeft == 1;
    if (shotsLeft <= int(std::size(HIT_ANIM_TRIGGERS))) _animator->SetTrigger(HIT_ANIM_TRIGGERS[shotsLeft - 1]);
    ShowHealthPieces(shotsLeft - 1);
}

void PieceLayerCannonRenderer::OnShootAnimationEvent() { _onShootAnimationEvent(); }

void PieceLayerCannonRenderer::OnShootAnimationFinished() {
    _onShootAnimationDone();
    if (_isGonnaDie) SoundsSystem::Play(SoundIds::CannonDisappear);
}

void PieceLayerCannonRenderer::OnDeathAnimationFinished() { _onDeathAnimationDone(); }
