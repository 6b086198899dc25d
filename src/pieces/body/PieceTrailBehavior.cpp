/*
 * Switches the emission of the trail by the state of the piece: on from the launcher through the
 * fall, and afterwards by speed in each update. The untinted colour keys are kept aside, so that
 * every stay in the launcher can tint them afresh.
 */
#include "pieces/body/PieceTrailBehavior.h"

#include "pieces/PieceLogic.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"

REGISTER_COMPONENT(PieceTrailBehavior);

void PieceTrailBehavior::OnInit() {
    _updateIfIsNeeded = false;
    Show(false);  // the ball may have gone to its pool on the run
    // Copied only at the first init, because later the gradient already carries a tint.
    if (!std::exchange(_colorKeysInitialized, true)) _colorKeys = _trailRenderer->gradient.colors;
}

void PieceTrailBehavior::OnPieceStateChanged() {
    if (_pieceLogic->IsInShooter()) {
        _updateIfIsNeeded = false;
        InitTrail();
        Show(true);
    } else if (_pieceLogic->IsFalling()) {
        // Drops what was recorded in the launcher, where the width was 0.
        _trailRenderer->Clear();
        _trailRenderer->widthMultiplier = Owner().WorldScale().x;
    } else if (_pieceLogic->WasFalling()) {
        _updateIfIsNeeded = true;
        Show(false);
    }
}

void PieceTrailBehavior::InitTrail() {
    const Color& tint = _pieceRenderer->GetParticlesColor();
    std::vector<Gradient::ColorKey>& colors = _trailRenderer->gradient.colors;
    // Without this, tints would multiply: 0.5 twice would leave 0.25.
    colors = _colorKeys;
    for (Gradient::ColorKey& key : colors) key.color = key.color * tint;
    _trailRenderer->widthMultiplier = 0;  // the ball is still tiny, and slides with the launcher
}

void PieceTrailBehavior::OnUpdate() {
    if (_updateIfIsNeeded) Show(_piecePhysics->IsVelocityBiggerThan(_trailPieceVelocity));
}

void PieceTrailBehavior::Show(bool visible) {
    if (std::exchange(_isVisible, visible) != visible) _trailRenderer->SetEmitting(visible);
}

// Writes to the renderer even without a change. Once the fall is over, the next update decides by
// speed again.
void PieceTrailBehavior::ForceTrailVisibility(bool visible) {
    _isVisible = visible;
    _trailRenderer->SetEmitting(visible);
}
