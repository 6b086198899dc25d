#include "features/events/idle_reward/IdleRewardCommandFTUX.h"

#include "city/CityController.h"
#include "features/events/idle_reward/IdleRewardFeature.h"
#include "ui/main_screen/MainScreen.h"

IdleRewardCommandFTUX::IdleRewardCommandFTUX(IdleRewardFeature& feature, CityController& cityController, std::string id)
    : MainScreenCommand(std::move(id), 1), _idleRewardFeature(feature), _cityController(cityController) {}

bool IdleRewardCommandFTUX::CanExecute() {
    return _cityController && _idleRewardFeature.IsEnabled() && !_idleRewardFeature.IsFTUXDone();
}

void IdleRewardCommandFTUX::OnExecute() {
    if (!MainScreen()) return Finish();
    _tutorial = PlayTutorial(*MainScreen());
}

Routine IdleRewardCommandFTUX::PlayTutorial(::MainScreen& mainScreen) {
    _cityController->EnableTouches(false);
    mainScreen.DisableInput();  // a shop opened while they leave would lose the buttons that lead out of it
    _cityController->FocusTownHall(true);
    co_await Seconds(0.5);
    mainScreen.ShowOnlyCoins(false);
    _idleRewardFeature.ShowIdleReward();
    co_await Seconds(0.5);
    mainScreen.EnableInput();
    co_await Until([this] { return !_idleRewardFeature.IsEnabled() || _idleRewardFeature.IsFTUXDone(); });
    co_await Seconds(_idleRewardFeature.IsEnabled() ? 2 : 0);
    mainScreen.ShowAllButtons();
    _cityController->EnableTouches(true);
    Finish();
}

void IdleRewardCommandFTUX::Release() {
    if (_tutorial.IsRunning()) {
        if (_cityController) _cityController->EnableTouches(true);
        if (MainScreen()) MainScreen()->EnableInput();
    }
    _tutorial.Stop();
}
