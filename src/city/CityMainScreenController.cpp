#include "city/CityMainScreenController.h"

#include "core/services/ServiceLocator.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/SeasonPassBar.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"

void CityMainScreenController::ShowMainScreen(Callback playAction) {
    _playAction = std::move(playAction);
    _mainScreen = UiSystem::GetStackedUiScreen<MainScreen>();
    if (!_mainScreen) _mainScreen = UiSystem::ShowScreen<MainScreen>();
    if (!_mainScreen) return;
    _mainScreen->Init([this] { OnPlay(); }, [this] { OnSettings(); });
}

void CityMainScreenController::OnCityLoaded() {
    Log::Missing("CityController");
    _playerData->SettingsData().UpdateLoadingScreenTime();
    if (!_mainScreen) return;
    _mainScreen->SeasonPassBar().Init(
        [this](const RewardDefinition* building) { AddSpecialRewardsFromSeasonPassScreen(building); });
    _seasonPassSystem->SetCityMainScreenController(*this);
    Welcome(*_mainScreen);
}

void CityMainScreenController::AddSpecialBuildingLeftoverToPlayerState(const RewardDefinition& rd, bool,
                                                                       const Callback& finishCallback) {
    AddSpecialRewardsToPlayerState(rd, finishCallback);
}

// Who has won a level is paid first; then comes what else there is to see.
Routine CityMainScreenController::Welcome(Component& mainScreen) {
    constexpr float kLoadingScreenLeaves = 0.5f;
    co_await Seconds(kLoadingScreenLeaves);
    co_await GiveRewardsFromLevelCoroutine(mainScreen);
    if (std::exchange(_lastLevel, CurrentLevel()) != CurrentLevel())
        co_await GiveFeatureRewardsCoroutine(mainScreen, *ServiceLocator::GetService<FeaturesSystem>(), 0);
    const int stars = _seasonPassSystem->Data().StarsEarned() - _seasonPassSystem->SpecialProgressBar();
    if (stars > 0) co_await GiveChestStartsCoroutine(mainScreen, stars, {});
    const bool isFull = _seasonPassSystem->SpecialProgressBar() >= _seasonPassSystem->StarsToFinishCurrentBar();
    if (stars > 0 || isFull)
        co_await GiveSeasonPassRewardCoroutine(mainScreen, isFull && !_seasonPassSystem->IsBankUnlocked(), {});
    _mainScreen->RestorePanels();
    ExecuteCommandQueue();
}
