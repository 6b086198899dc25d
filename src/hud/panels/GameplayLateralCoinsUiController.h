#pragma once
#include "hud/panels/GameplayLateralCoinsUI.h"

class RigCameraController;

// Shows the coins beside the board, and says where on the board coins must fly to reach them.
class GameplayLateralCoinsUiController {
public:
    void Init(GameplayLateralCoinsUI& widget, RigCameraController& cameraController);
    void Deinit();
    void Show();
    void Hide();
    bool IsShown() const { return _isShown; }
    Vec3 GetCoinsWorldPosition() const;

private:
    Ref<GameplayLateralCoinsUI> _gameplayLateralCoinsUi;
    Ref<RigCameraController> _cameraController;
    bool _isShown = false;
};
