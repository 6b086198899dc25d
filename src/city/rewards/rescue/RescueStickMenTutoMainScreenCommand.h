#pragma once
#include "ui/main_screen/MainScreenCommandQueue.h"

class CityController;
class PlayerData;
class RescueStickMenData;

// Shows the player once where people wait to be rescued.
class RescueStickMenTutoMainScreenCommand : public MainScreenCommand {
public:
    RescueStickMenTutoMainScreenCommand(RescueStickMenData& data, int levelCap);

    bool ShowTutorial = false;  // the player has built something by now
    void UpdateRewardPosition(CityController& controller, const Vec3& rewardPosition);

    bool CanExecute() override;
    void OnExecute() override;

private:
    void OnTutorialClose();

    RescueStickMenData& _data;
    int _levelCap;
    PlayerData& _playerData;
    Ref<CityController> _controller;  // none until the place exists
    Vec3 _rewardPosition{0};
    Subscription _screenGone;
};
