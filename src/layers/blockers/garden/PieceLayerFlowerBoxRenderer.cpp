/*
 * Draws one cell of a flower box. Init picks the tile that fits the neighbours, and Hit shows the
 * health left or bursts the cell. The burst comes at once with the last hit and reports to the
 * layer through the callback from Init.
 */
#include "layers/blockers/garden/PieceLayerFlowerBoxRenderer.h"

REGISTER_COMPONENT(FlowerBoxTile);
REGISTER_COMPONENT(PieceLayerFlowerBoxRenderer);

void PieceLayerFlowerBoxRenderer::Init(int health, int visualType, std::function<void()> onDeathAnimationDone) {
    _onDeathAnimationDone = std::move(onDeathAnimationDone);
    const auto* look = FindLook(visualType);
    _flowerBoxTile = look ? look->_visual->GetComponent<FlowerBoxTile>() : nullptr;
    // The callback is stored by now, so a cell without a fitting tile still reports its end.
    if (!_flowerBoxTile) return;
    _flowerBoxTile->VFX().SetActive(false);
    PieceLayerTileRenderer::Init(*_flowerBoxTile, look->_rotationZ, health);
    Renderer()->SetEnabled(true);
}

void PieceLayerFlowerBoxRenderer::Hit(int currentHealth, float size) {
    constexpr double kTrembling = 2;
    if (currentHealth > 0) {
        PieceLayerTileRenderer::Hit(currentHealth);
        if (currentHealth == 1) FollowRotationFromHelper(kTrembling);
        return;
    }
    _brokenRendererTemplate->CreateEffect(Owner(), size);
    if (Renderer()) Renderer()->SetEnabled(false);
    // Taken out before the call, so further hits at zero don't report the end again.
    if (const auto done = std::exchange(_onDeathAnimationDone, nullptr)) done();
}

Routine PieceLayerFlowerBoxRenderer::FollowRotationFromHelper(double timeout) {
    if (!_flowerBoxTile) co_return;
    RotationHelper& helper = _flowerBoxTile->RotationHelper();
    const Quat upright = helper.Owner().LocalRotation();
    for (double left = timeout; left > 0; left -= Clock::Delta()) {
        // The angle is laid on the resting pose each time, not on the last frame's, so the turns
        // don't add up and the plants end as they stood.
        helper.Owner().SetLocalRotation(upright * Euler(0, 0, helper.RotationAngle()));
        co_await NextFrame();
    }
    helper.Owner().SetLocalRotation(upright);
}
