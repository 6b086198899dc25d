/*
 * Drives a star's animator and turns its animation events into callbacks. Trigger stores three
 * callbacks and starts the animation; each event then uses up its own. Apart from that, a counter
 * tracks how many other stars reach this one, and a routine copies the helper's spin onto the
 * piece.
 */
#include "layers/balls/powerups/PieceLayerStarRenderer.h"

#include "engine/animation/AwaitedEvents.h"
#include "pieces/looks/PieceRenderer.h"
#include "presentation/animation/RotationHelper.h"

REGISTER_COMPONENT(PieceLayerStarRenderer);
// These strings repeat method names, so a rename has to touch both.
AWAITS_EVENTS(PieceLayerStarRenderer, "OnChangeColorStart", "AnimationHaveTriggered");

void PieceLayerStarRenderer::Init(float radius, PieceRenderer& pieceRenderer) {
    _range->SetLocalScale(Vec3(2 * radius));
    _affectedCounter = 0;
    _pieceRenderer = pieceRenderer;
    _rotationHelper = Owner().GetComponent<RotationHelper>();
    _rotationHelper->ResetAngle();
}

void PieceLayerStarRenderer::Trigger(Callback onTriggerDone, Callback onAnimationDone, Callback onChangeColorStart) {
    _onTriggerDone = std::move(onTriggerDone);
    _onAnimationDone = std::move(onAnimationDone);
    _onChangeColorStart = std::move(onChangeColorStart);
    _animator->SetTrigger(Trigger1);
}

void PieceLayerStarRenderer::OnAffectedByStar() {
    if (++_affectedCounter > 0) _animator->SetTrigger(AffectedByStar);
}

void PieceLayerStarRenderer::OnUnAffectedByStar() {
    // With two stars in reach the counter is 2; when one goes it is 1 and the glow stays, and the
    // second brings it to 0 and ends it. One leave too many is set back to 0, so the next star
    // counts as 1 again.
    if (--_affectedCounter > 0) return;
    _affectedCounter = 0;
    _animator->SetTrigger(UnAffectedByStar);
}

void PieceLayerStarRenderer::AnimationHaveTriggered() {
    Instantiate(*_spreadFX, Owner().Position(), kNoRotation);
    Call(_onTriggerDone);
}

Routine PieceLayerStarRenderer::FollowRotation() {
    // Goes on frame by frame for as long as both links hold.
    while (_pieceRenderer && _rotationHelper) {
        _pieceRenderer->RotateTo(Euler(0, 0, _rotationHelper->RotationAngle()));
        co_await NextFrame();
    }
}

void PieceLayerStarRenderer::Call(Callback& callback) {
    if (const Callback call = std::exchange(callback, nullptr)) call();
}
