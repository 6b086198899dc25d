#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "boosters/BoosterTypes.h"
#include "engine/scene/SceneObject.h"

class BoosterBarUI;
class BoosterButton;
class BoosterSelectedController;
class BuyBoosterController;
class GameTrackingSystem;
class HudController;
class LevelsBasedGameplay;
class PlayerData;
namespace Boosters {
class BoosterData;
}

// The boosters under the board: a tap aims one that the player has, or sells him one that he hasn't. Meanwhile the
// level takes no shots.
class BoosterBarController {
public:
    BoosterBarController();
    ~BoosterBarController();

    void Init(HudController& hudController, BoosterBarUI& boosterBarUI, LevelsBasedGameplay& gameplay);
    void Deinit();
    void Update();

    // By the level. Disabled it puts away whatever is open, and stays so until it is enabled.
    void DisableBoosters();
    void EnableBoosters();

    void UpdateBoosterUIPosition(const Vec2& point);  // for who shows how to aim

private:
    void CreateButtons(const BoosterBarUI& boosterBarUI);
    void OnBoosterButtonClicked(Boosters::BoosterData& booster);
    void OnBoosterSelectionFinished();
    void OnBuyPopupClosed(bool isBought);
    void OnTriggerBooster(Boosters::BoosterTypes type);
    void SetInUse(bool inUse);
    void RefreshButtons();

    std::vector<Ref<BoosterButton>> _boosterButtons;
    std::unique_ptr<BoosterSelectedController> _boosterSelectedController;
    std::unique_ptr<BuyBoosterController> _buyBoosterController;
    Boosters::BoosterData* _selectedBooster = nullptr;
    LevelsBasedGameplay* _gameplay = nullptr;
    PlayerData* _playerData = nullptr;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    bool _isEnabled = true;
    bool _isInUse = false;  // one is aimed or sold
};
