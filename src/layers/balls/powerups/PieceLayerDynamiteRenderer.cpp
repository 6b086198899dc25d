/*
 * Plays the dynamite's idle and explosion animations and reports back when the explosion is over.
 * Explode keeps the callback, and OnAnimationEnd spawns the effect and then calls it.
 */
#include "layers/balls/powerups/PieceLayerDynamiteRenderer.h"

#include "engine/animation/AwaitedEvents.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerDynamiteRenderer);
AWAITS_EVENTS(PieceLayerDynamiteRenderer, "OnAnimationEnd");

void PieceLayerDynamiteRenderer::Init() {
    // Drops a callback left over from an earlier use, so it can't be called for this one.
    _onAnimationDone = nullptr;
    _animator->SetEnabled(true);
    _animator->SetTrigger(Idle);
    PieceLayerGlowRenderer::Init();
}

void PieceLayerDynamiteRenderer::Explode(std::function<void()> onAnimationDone, float damageRadius) {
    SoundsSystem::Play(SoundIds::DynamiteExplode);
    _animator->SetEnabled(true);
    _animator->SetTrigger(Explode1);
    _onAnimationDone = std::move(onAnimationDone);
    // Twice the radius, as a scale spans the full width: radius 2 gives 4.
    _range->SetLocalScale(Vec3(2 * damageRadius));
}

void PieceLayerDynamiteRenderer::OnAnimationEnd() {
    Instantiate(*_explosionFX, Owner().Position(), Owner().Rotation());
    // The field is emptied before the call, so a second end event does not report again.
    if (const auto done = std::exchange(_onAnimationDone, nullptr)) done();
}
