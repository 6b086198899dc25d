#pragma once
#include <functional>

#include "boosters/BoosterTypes.h"
#include "engine/scene/SceneObject.h"

class BoosterSelectedUI;
class HudController;
class LevelsBasedGameplay;
namespace Boosters {
class BoosterData;
}
namespace Touches {
class TouchInfo;
}

// Lets the player aim a booster with a finger, and use it or not. Meanwhile the HUD makes room.
class BoosterSelectedController : public Object {
public:
    using Call = std::function<void()>;

    void Init(HudController& hudController, LevelsBasedGameplay& gameplay,
              std::function<void(Boosters::BoosterTypes)> onTriggerBooster);  // called the moment it is to be paid for
    void Deinit();
    void Update();

    // The call comes once, when the screen has gone.
    void SelectBooster(Boosters::BoosterData& booster, Call onSelectionFinished);
    bool IsBoosterSelected() const { return _selectedBooster != nullptr; }
    void RemoveBoosterSelectedScreen();
    void UpdateBoosterUIPosition(const Vec2& point);  // aims at that point of the screen's canvas

private:
    void ShowScreen();
    bool IsTutorial() const;
    void BindToBoard(bool isGuided);
    void Subscribe();

    // --- aimed
    void TouchMoveEvent(const Touches::TouchInfo& touch);
    bool IsInsideBoard(const Vec2& screenPosition) const;
    void FollowFinger();
    void SelectPieces();

    // --- used or not
    void OnUseBoosterButtonPressed();
    void OnCancelBoosterButtonPressed();
    void OnTriggerFinished();
    void Log(std::string_view what) const;

    HudController* _hudController = nullptr;
    LevelsBasedGameplay* _gameplay = nullptr;
    std::function<void(Boosters::BoosterTypes)> _onTriggerBooster;
    Call _onSelectionFinished;

    Boosters::BoosterData* _selectedBooster = nullptr;
    Ref<BoosterSelectedUI> _boosterSelectedUI;
    Bounds _boardBounds;
    Vec2 _lastMousePos{0};  // where it aims
    float _checkSelectedBallsTime = 0;
    bool _isGuided = false;
    bool _triggeringBooster = false;  // it is being used
    Subscriptions _touches;
};
