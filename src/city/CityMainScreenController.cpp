#include "city/CityMainScreenController.h"

#include "city/CityController.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/screen/CityMainScreen.h"
#include "core/services/ServiceLocator.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/scene/Scene.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/SeasonPassBar.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/boot/ReloadingView.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/play_panel/PlayPanel.h"
#include "ui/screens/UiSystem.h"

CityMainScreenController::CityMainScreenController()
    : _citySubscription(
          CityController::OnLoaded().Subscribe([this](::CityController& controller) { OnCityLoaded(controller); })) {}

void CityMainScreenController::DeInit() { _citySubscription.End(); }

CityMainScreen* CityMainScreenController::_cityMainScreen() const {
    return dynamic_cast<CityMainScreen*>(_mainScreen.Get());
}

// Its panels come when the city has welcomed the player.
void CityMainScreenController::ShowMainScreen(Callback playAction) {
    _playAction = std::move(playAction);
    CityMainScreen* screen = UiSystem::GetStackedUiScreen<CityMainScreen>();
    if (!screen) screen = UiSystem::ShowScreen<CityMainScreen>();
    _mainScreen = screen;
    if (!screen) return;
    _lastLevel = CurrentLevel();
    screen->Init([this] { OnPlay(); }, [this] { OnSettings(); });
    const auto* flm = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<FrictionLessMetaFeature>();
    screen->InitFLM(flm && flm->Enabled());
    screen->ShowHideAll().RewindToEnd();
}

void CityMainScreenController::OnCityLoaded(::CityController& controller) {
    _cityController = controller;
    Scene::SetActive(controller.Owner().GetScene());
    _playerData->SettingsData().UpdateLoadingScreenTime();
    if (CityMainScreen* screen = _cityMainScreen()) {
        screen->SeasonPassBar().Init(
            [this](const RewardDefinition* building) { AddSpecialRewardsFromSeasonPassScreen(building); });
        _seasonPassSystem->SetCityMainScreenController(*this);
        screen->Setup(controller);
        controller.CheckLevel(
            *this, [this] { CityLoadedCommands(); }, [this] { ExecuteCommandQueue(); });
    }
    ReloadingView::Hide({}, /*animated=*/true, /*delay=*/0.1f);
    if (auto* tracking = GameTrackingSystem::Find()) tracking->TrackInitialLoadTime();
}

void CityMainScreenController::CityLoadedCommands() { ExecuteCommands(0.5f); }

void CityMainScreenController::OnFadeInDone() {
    MainScreenController::OnFadeInDone();
    if (_cityController) _cityController->Unload();
    ServiceLocator::GetService<GameLoadingSystem>()->UnloadCity();
}

// Beginners aren't asked what they think of the game.
void CityMainScreenController::StarsAnimationFinished() {
    constexpr int kLastOfBeginners = 2;
    _processingStars = false;
    if (CurrentLevel() > kLastOfBeginners) AskForRating(*_mainScreen);
}

// Nor does anybody have to answer while he builds, or while other news are shown or about to be.
Routine CityMainScreenController::AskForRating(Component&) {
    const auto isFree = [this] {
        const bool isResting =
            _cityController && !_cityController->IsOnLevelUp() && _cityController->Mode() == CityMode::Idle;
        return isResting && _mainScreen->IsFreeFor(_mainScreen->PlayPanel().EventsTooltipsQueue());
    };
    constexpr float kNewsAppear = 1;
    do {
        co_await Until(isFree);
        co_await Seconds(kNewsAppear);
    } while (!isFree());
    TryToShowAppRater();
}

// --- buildings that a season gives

void CityMainScreenController::AddSpecialRewardsToPlayerState(const RewardDefinition& rd,
                                                              const Callback& finishCallback) {
    _specialRewards = true;
    AddSpecialBuildingLeftoverToPlayerState(rd, /*lastBuilding=*/!_cityController->IsOnLevelUp(), finishCallback);
}

void CityMainScreenController::AddSpecialBuildingLeftoverToPlayerState(const RewardDefinition& rd, bool lastBuilding,
                                                                       const Callback& finishCallback) {
    _cityController->StartSpecialBuilding(rd, /*showBuildingScreen=*/true, lastBuilding, finishCallback);
}
