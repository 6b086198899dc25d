#include "ui/main_screen/MainScreenController.h"

#include "boosters/prelevel/PreLevelBoosterPopupController.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/currencies/panels/NoMoreLivesScreen.h"
#include "economy/rewards/RewardDefinition.h"
#include "engine/scene/Scene.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "features/season/bar/SeasonPassBar.h"
#include "game/boot/Application.h"
#include "game/boot/ReloadingView.h"
#include "game/boot/Scenes.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/progression/ProgressionSettings.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "services/sdk/AppRaterData.h"
#include "services/sdk/Tamberkit.h"
#include "ui/SettingsData.h"
#include "ui/main_screen/ComingSoon.h"
#include "ui/main_screen/MainScreen.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/JourneySettingsController.h"

namespace {
constexpr float kAfterRewards = 0.3f;
}

MainScreenController::MainScreenController()
    : _gameSettings(ServiceLocator::GetService<GameSettings>()),
      _playerData(ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()),
      _livesSystem(ServiceLocator::GetService<LivesSystem>()),
      _seasonPassSystem(ServiceLocator::GetService<SeasonPassSystem>()),
      _gameScoreSystem(ServiceLocator::GetService<GameScoreSystem>()),
      _lastLevel(CurrentLevel()),
      _journeySettingsController(std::make_unique<JourneySettingsController>()),
      _preLevelBoostersController(std::make_unique<PreLevelBoosterPopupController>()) {}
MainScreenController::~MainScreenController() = default;

int MainScreenController::CurrentLevel() const { return _playerData->PlayerProgressionData().CurrentLevel(); }

// --- into a level

void MainScreenController::OnPlay() {
    const LevelsProgressionData& levels = _gameSettings->ProgressionSettings().Progression();
    if (CurrentLevel() <= levels.GetAmountOfLevelsInProgression()) return PlayLevel(true);
    _mainScreen->ShowHideAll().PlayForward();
    UiSystem::ShowScreen<ComingSoon>(
        [this](ComingSoon& screen) { screen.Init([this] { PlayLevel(false); }, [this] { ShowMainMenu(); }); });
}

void MainScreenController::PlayLevel(bool showAllButtons) {
    if (_livesSystem->HasLives()) return OpenPreLevelBoosters(showAllButtons);
    UiSystem::ShowScreen<NoMoreLivesScreen>(
        [=, this](NoMoreLivesScreen& screen) { screen.SetOnPurchaseAction([=, this] { PlayLevel(showAllButtons); }); });
}

void MainScreenController::OpenPreLevelBoosters(bool showAllButtons) {
    _mainScreen->ShowHideAll().PlayForward();
    _preLevelBoostersController->Show(
        /*isRetry=*/false, [this] { GoToGamePlay(); },
        [=, this] {
            if (showAllButtons) ShowMainMenu();
        });
}

// On the way nothing pops up any more.
void MainScreenController::GoToGamePlay() {
    _isLeaving = true;
    _mainScreen->Deinit();
    UiSystem::HideAllScreensOtherThanRoot();
    const auto leave = [this] {
        if (std::exchange(_isLeaving, false)) OnFadeInDone();
    };
    if (_gameSettings->GameData().ShowLoadingScreen())
        ReloadingView::Show(leave, /*animated=*/true, /*showSpinner=*/true, /*showLoadingBar=*/false);
    else
        leave();
}

void MainScreenController::OnFadeInDone() {
    if (Scene* main = Scene::Find(Scenes::QNT_MAIN)) Scene::SetActive(*main);
    UiSystem::CloseScreen<MainScreen>();
    _livesSystem->SpendLive();
    if (_playAction) _playAction();
}

// --- its buttons

void MainScreenController::ShowMainMenu() {
    if (_mainScreen) _mainScreen->ShowAllButtons();
}
void MainScreenController::HideMainMenu() { _mainScreen->HideAllButtons(); }

void MainScreenController::OnSettings() {
    HideMainMenu();
    _journeySettingsController->Open([this] { ShowMainMenu(); });
}

void MainScreenController::ShowCoins(bool active) { _mainScreen->ShowTopBar(active, false); }

void MainScreenController::ExecuteCommands(float delay) { _mainScreen->ExecuteCommandQueue(delay); }

// --- back from a level

Routine MainScreenController::GiveRewardsFromLevelCoroutine(Component&) {
    const auto& pending = _mainScreen->CoinsPanel().CoinTransactions().PendingTransactions();
    if (pending.empty()) co_return;
    BreadcrumbsLogger::Log("CityController::GiveRewardsFromLevelCoroutine");
    _processingRewards = true;
    std::vector<RewardDefinition> rewards;
    for (const auto& transaction : pending) rewards.emplace_back(ERewardType::Coins, transaction.coinsAmount);
    _mainScreen->AnimateRewards(rewards, [this] {
        _processingRewards = false;
        const bool starsFollow = _seasonPassSystem->Data().StarsEarned() > _seasonPassSystem->SpecialProgressBar();
        if (!starsFollow || !_mainScreen) return;  // the game may end while they fly
        _mainScreen->ShowFade(true);               // it stays dark for them, and their bar comes as the counter leaves
        _mainScreen->ShowTopPanel();
    });
    co_await Until([this] { return !_processingRewards; });
    co_await Seconds(kAfterRewards);
}

// A feature may switch itself or others off as it gives.
Routine MainScreenController::GiveFeatureRewardsCoroutine(Component&, const FeaturesSystem& featuresSystem,
                                                          int starsEarned) {
    bool hasGiven = false;
    for (std::size_t i = 0; i < featuresSystem.EnabledFeatures().size(); ++i) {
        Feature& feature = *featuresSystem.EnabledFeatures()[i];
        if (!feature.CanGiveRewardWhenLevelUp()) continue;
        hasGiven = true;
        co_await feature.GiveRewardWhenLevelUp();
    }
    if (hasGiven && starsEarned == 0) _mainScreen->ShowFade(false);
    co_await NextFrame();
}

Routine MainScreenController::GiveChestStartsCoroutine(Component&, int starsEarned, Callback callback) {
    constexpr int kMostBeyondBar = 5;  // while there is no bank for them
    BreadcrumbsLogger::Log("CityController::GiveChestStartsCoroutine");
    _mainScreen->UpdateProgressBar();
    int stars = _seasonPassSystem->SpecialProgressBar() + starsEarned;
    if (!_seasonPassSystem->IsBankUnlocked())
        stars = std::min(stars, _seasonPassSystem->StarsToFinishCurrentBar() + kMostBeyondBar);
    _seasonPassSystem->SetSpecialProgressBar(stars);
    _gameScoreSystem->SetStarsEarnedForLevel(starsEarned);

    if (starsEarned <= 0) {
        _mainScreen->ShowHideAll().RewindToEnd();
    } else {
        _processingStars = true;
        _mainScreen->ShowFade(true);
        _mainScreen->RewindTopPanel();
        if (_seasonPassSystem->GetState().Get() == SeasonPassSystem::SeasonPassState::NOT_PRESENTED)
            _mainScreen->SeasonPassBar().ShowTooltips();
        _mainScreen->CheckEarnedStars(*_gameScoreSystem, [this] { StarsAnimationFinished(); });
        co_await Until([this] { return !_processingStars; });
        co_await Seconds(kAfterRewards);
    }
    if (callback) callback();
}

void MainScreenController::StarsAnimationFinished() {
    _processingStars = false;
    TryToShowAppRater();
}

// Once in each version of the game.
void MainScreenController::TryToShowAppRater() {
    const AppRaterData& rater = _gameSettings->GameData().AppRaterData();
    SettingsData& settings = _playerData->SettingsData();
    const int after = rater._showAppRaterAfterLevel;
    if (!rater.enabled || after <= 0 || CurrentLevel() <= after) return;
    if (settings.VersionAppRater() == Application::version) return;
    settings.SetVersionAppRater(std::string(Application::version));
    Tamberkit::TryToShowAppRater();
}

// --- what the season gives

Routine MainScreenController::GiveSeasonPassRewardCoroutine(Component&, bool needsToReward,
                                                            std::function<void(bool)> containsSpecialReward) {
    BreadcrumbsLogger::Log(
        fmt::format("CityController::GiveSeasonPassRewardCoroutine {}", needsToReward ? "True" : "False"));
    const auto report = [containsSpecialReward = std::move(containsSpecialReward)](bool isSpecial) {
        if (containsSpecialReward) containsSpecialReward(isSpecial);
    };
    if (!needsToReward) {
        report(false);
        _mainScreen->ShowFade(false);
        co_return;
    }
    _processingRewards = true;
    _specialRewards = false;
    using enum SeasonPassSystem::SeasonPassState;
    const auto state = _seasonPassSystem->GetState().Get();
    if (state == WAITING_NEXT) {
        _processingRewards = false;
        _seasonPassSystem->StartSeasonPassIfPossible();
        StartNextSeason();
    } else if (state == AVAILABLE) {
        UpdateSeasonPassRewardData();
        _seasonPassSystem->ShowMainScreen([this](const RewardDefinition* reward) { MainScreenClosed(reward); });
        co_await Until([this] { return !_processingRewards; });
    } else {
        AddPreseasonPassRewardsToPlayerState([this, report] {
            _processingRewards = false;
            report(_specialRewards);
        });
        co_await Until([this] { return !_processingRewards; });
        StartNextSeason();
    }
    _mainScreen->ShowFade(false);
}

void MainScreenController::StartNextSeason() {
    _seasonPassSystem->UpdateMetaLoop();
    _mainScreen->UpdateSeassonPassBarStats(/*barCompleted=*/true);
}

void MainScreenController::UpdateSeasonPassRewardData() {
    TakeFullBarOff();
    StartNextSeason();
}

void MainScreenController::TakeFullBarOff() {
    _seasonPassSystem->SetSpecialProgressBar(_seasonPassSystem->SpecialProgressBar() -
                                             _seasonPassSystem->StarsToFinishCurrentBar());
    if (!_seasonPassSystem->IsBankUnlocked()) _seasonPassSystem->AddRewardMilestone();
}

void MainScreenController::MainScreenClosed(const RewardDefinition* specialReward) {
    if (!specialReward) {
        _processingRewards = false;
        return;
    }
    AddSpecialRewardsToPlayerState(*specialReward, [this] { _processingRewards = false; });
}

// A building is given alone: it takes the player to where he puts it. What is given is off the bar at once, and the
// season behind it is the player's, for the game may end while it is being shown.
void MainScreenController::AddPreseasonPassRewardsToPlayerState(const Callback& finishCallback) {
    const std::vector<RewardDefinition> rewards = _seasonPassSystem->GetCurrentMilestoneRewards(/*free=*/true);
    TakeFullBarOff();
    _seasonPassSystem->StartSeasonPassIfPossible();
    const auto building = std::ranges::find(rewards, ERewardType::SpecialBuilding, &RewardDefinition::Type);
    if (building != rewards.end()) return AddSpecialRewardsToPlayerState(*building, finishCallback);
    _mainScreen->AnimateRewards(rewards, finishCallback);
    _seasonPassSystem->AddRewards(rewards,
                                  {TransactionLocation::PreSeasonPass, Tracking::TransactionPlacement::vortle_pass,
                                   Tracking::TransactionSubPlacement::from_events});
}

void MainScreenController::AddSpecialRewardsToPlayerState(const RewardDefinition&, const Callback& finishCallback) {
    _processingRewards = _specialRewards = false;
    if (finishCallback) finishCallback();
}

void MainScreenController::AddSpecialRewardsFromSeasonPassScreen(const RewardDefinition* specialReward) {
    if (specialReward) AddSpecialRewardsToPlayerState(*specialReward, {});
}
