/*
 * Stands between callers and the coin panel, and tolerates having none: the calls then only keep
 * the shown flag, and the position falls back to zero.
 */
#include "hud/panels/GameplayLateralCoinsUiController.h"

#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "engine/ui/Interface.h"
#include "game/player/PlayerData.h"
#include "game/player/PlayerDataSystem.h"
#include "presentation/camera/RigCameraController.h"

void GameplayLateralCoinsUiController::Init(GameplayLateralCoinsUI& widget, RigCameraController& cameraController) {
    _gameplayLateralCoinsUi = widget;
    _cameraController = cameraController;
    // The flag alone is reset; the panel itself is not told to hide.
    _isShown = false;
    // Without player data the panel has no number to follow.
    if (const auto* player = ServiceLocator::GetService<PlayerDataSystem>())
        widget.Init(player->PlayerData()->CoinsData().CoinsReactive());
}
void GameplayLateralCoinsUiController::Deinit() {
    _gameplayLateralCoinsUi = nullptr;
    _cameraController = nullptr;
    _isShown = false;
}

void GameplayLateralCoinsUiController::Show() {
    _isShown = true;
    if (_gameplayLateralCoinsUi) _gameplayLateralCoinsUi->Show();
}
void GameplayLateralCoinsUiController::Hide() {
    _isShown = false;
    if (_gameplayLateralCoinsUi) _gameplayLateralCoinsUi->Hide();
}

Vec3 GameplayLateralCoinsUiController::GetCoinsWorldPosition() const {
    if (!_gameplayLateralCoinsUi || !_cameraController) return Vec3(0);
    const Vec2 target = Interface::WorldToScreen(_gameplayLateralCoinsUi->CoinsPosition());
    // The depth is the camera's distance along z to the plane z = 0: a camera at z = -10 gives 10.
    return _cameraController->GetWorldPosFromScreenPos(target, -_cameraController->GetCameraPos().z);
}
