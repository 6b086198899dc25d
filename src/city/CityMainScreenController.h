#pragma once
#include "ui/main_screen/MainScreenController.h"

class CityController;
class CityMainScreen;

// The main screen over the city: shows it, lets the city welcome the player as soon as it stands, and takes the city
// away when he leaves for a level.
class CityMainScreenController : public MainScreenController {
public:
    CityMainScreenController();

    void ShowMainScreen(Callback playAction) override;
    void DeInit() override;
    ::CityController* CityController() const { return _cityController.Get(); }  // none before the city has loaded

    // --- buildings that a season gives: the callback comes when they stand
    void AddSpecialRewardsToPlayerState(const RewardDefinition& rd, const Callback& finishCallback) override;
    void AddSpecialBuildingLeftoverToPlayerState(const RewardDefinition& rd, bool lastBuilding,
                                                 const Callback& finishCallback);

protected:
    void OnFadeInDone() override;
    void StarsAnimationFinished() override;

private:
    void OnCityLoaded(::CityController& controller);
    void CityLoadedCommands();
    Routine AskForRating(Component& owner);
    CityMainScreen* _cityMainScreen() const;

    Ref<::CityController> _cityController;
    Subscription _citySubscription;
};
