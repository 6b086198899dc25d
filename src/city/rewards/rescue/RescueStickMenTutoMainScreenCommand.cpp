/*
 * Runs the tutorial that points out the place of rescue, as one command among those of the main
 * screen. It can run once the place is known, ShowTutorial is set and the player's level is high
 * enough. Running hides the buttons, moves the camera to the place and opens the overlay; when the
 * overlay is destroyed the buttons return and the command finishes.
 */
#include "city/rewards/rescue/RescueStickMenTutoMainScreenCommand.h"

#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "city/rewards/rescue/RescueStickMenData.h"
#include "core/services/ServiceLocator.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tutorials/overlay/RescueStickMenTuto.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

RescueStickMenTutoMainScreenCommand::RescueStickMenTutoMainScreenCommand(RescueStickMenData& data, int levelCap)
    : MainScreenCommand("rescueTuto", 2),
      _data(data),
      _levelCap(levelCap),
      _playerData(*ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()) {}

void RescueStickMenTutoMainScreenCommand::UpdateRewardPosition(CityController& controller, const Vec3& rewardPosition) {
    _controller = controller;
    _rewardPosition = rewardPosition;
}

bool RescueStickMenTutoMainScreenCommand::CanExecute() {
    // The level cap is inclusive: with a cap of 12, level 12 passes. The controller is tested
    // first, as OnExecute uses it unchecked.
    return _controller && ShowTutorial && !_data.IsTutorialPresented() && !_data.Collected() &&
           _playerData.PlayerProgressionData().CurrentLevel() >= _levelCap;
}

void RescueStickMenTutoMainScreenCommand::OnExecute() {
    Log::Info("RescueStickMenTutoMainScreenCommand ON Execute ");
    if (MainScreen()) MainScreen()->HideAllButtons();
    _controller->Camera().SetFocus(_rewardPosition, CityCamera::kDefaultZoom, /*animated=*/true);
    auto* screen = UiSystem::ShowScreen<RescueStickMenTuto>(
        [](RescueStickMenTuto& tutorial) { tutorial.Init([] { UiSystem::CloseScreen<RescueStickMenTuto>(); }); });
    // Set before the screen is checked, so CanExecute refuses from here on even if no screen came
    // up.
    _data.SetTutorialPresented(true);
    // Without a screen no destroy listener would ever fire, so the buttons are restored and the
    // command finished right here.
    if (!screen) return OnTutorialClose();
    _screenGone = screen->RegisterOnDestroyListener([this](UiScreen&) { OnTutorialClose(); });
}

// However it was closed.
void RescueStickMenTutoMainScreenCommand::OnTutorialClose() {
    if (MainScreen()) MainScreen()->ShowAllButtons();
    Finish();
}
