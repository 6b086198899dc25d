#pragma once
#include "ui/main_screen/MainScreenController.h"

// The main screen over the city. Until that is built, a picture stands in its place.
class CityMainScreenController : public MainScreenController {
public:
    void ShowMainScreen(Callback playAction) override;
    void OnCityLoaded();
    void DeInit() override {}

    // A building that a season left over is placed; the callback comes when it stands.
    void AddSpecialBuildingLeftoverToPlayerState(const RewardDefinition& rd, bool lastBuilding,
                                                 const Callback& finishCallback);

private:
    Routine Welcome(Component& mainScreen);
};
