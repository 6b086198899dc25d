// What the city makes of the levels that were won since the last visit.
#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "city/buildings/BuildingLogic.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/choice/BuildingRandomizer.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/people/CitizensManager.h"
#include "city/screen/CityMainScreen.h"
#include "city/settings/CityMetaSettings.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinTransactions.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "engine/input/Input.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "game/player/PlayerData.h"
#include "level/data/PlayerProgressionData.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/audio/HapticManager.h"
#include "services/ads/AdsSystem.h"
#include "ui/screens/UiSystem.h"

int CityController::CurrentLevel() const { return playerData->PlayerProgressionData().CurrentLevel(); }

int CityController::StarsEarned() const {
    return seasonPassSystem->Data().StarsEarned() - seasonPassSystem->SpecialProgressBar();
}

bool CityController::IsBarFull() const {
    return !seasonPassSystem->IsBankUnlocked() &&
           seasonPassSystem->SpecialProgressBar() >= seasonPassSystem->StarsToFinishCurrentBar();
}

bool CityController::HasCoinsToGive() const {
    return !mainScreen->CoinsPanel().CoinTransactions().PendingTransactions().empty();
}

bool CityController::HasMoreToGive() const { return StarsEarned() > 0 || IsBarFull() || HasCoinsToGive(); }

// The levels up to now have brought what they bring.
void CityController::NoteLevel() { state->SetGameLevel(CurrentLevel()); }

// Together: a kill in between would keep the reward of a building and forget that it stands, or lose one that was won.
void CityController::SaveAll() {
    state->Note();
    ServiceLocator::GetService<PersistenceDataSystem>()->SaveToFiles();
    state->Save(true);
}

// --- the welcome

void CityController::CheckLevel(CityMainScreenController& mainScreenController, Callback onNoLevelUp,
                                Callback onBuildingAndLevelUp) {
    _mainScreenController = &mainScreenController;
    BreadcrumbsLogger::Log("CityController::CheckLevel");
    mainScreen = UiSystem::GetStackedUiScreen<CityMainScreen>();
    if (!mainScreen) return;
    _citizensManager->SetMainScreen(*mainScreen);
    const int starsEarned = StarsEarned();
    if (starsEarned >= 1 && gameScoreSystem->StarsEarnedForLevel() == 0)
        mainScreen->UpdateSeassonPassBarStats(/*barCompleted=*/false);

    _isLevelUpDone = _isWelcomeOver = false;
    if (state->GameLevel() == 0 && state->Buildings().empty())
        StartTutorial(starsEarned, std::move(onNoLevelUp));
    else
        WelcomeBack(std::move(onNoLevelUp), std::move(onBuildingAndLevelUp));
}

void CityController::EndWelcome(const Callback& tell) {
    _isWelcomeOver = true;
    if (tell) tell();
}

// A tap hurries what there is only to watch, until there is something to do.
void CityController::HurryIfTapped() {
    constexpr float kHurriedTime = 3;
    const bool isWatching = mainScreen && !_isWelcomeOver && !IsOnTutorial.Get() && Mode() == CityMode::Idle &&
                            UiSystem::GetTopScreen() == mainScreen.Get();
    const bool isHurried = isWatching && (_isHurried || Input::WasPointerPressed());
    if (_isHurried == isHurried) return;
    if (isHurried) _usualTimeScale = Clock::Scale();
    _isHurried = isHurried;
    Clock::SetScale(isHurried ? kHurriedTime * _usualTimeScale : _usualTimeScale);
}

// First what the last visit left undone, then what was won since.
Routine CityController::WelcomeBack(Callback onNoLevelUp, Callback onBuildingAndLevelUp) {
    const auto hasNewLevels = [this] { return state->GameLevel() < CurrentLevel(); };
    if (!hasNewLevels()) NoteLevel();  // it may be lower than it was, for a player who began anew
    if (const Choices* owed = OwedBuilding()) {
        co_await RestoreBuild(*owed, /*isAll=*/!hasNewLevels());
        if (!hasNewLevels() && !IsBarFull()) co_return EndWelcome(onBuildingAndLevelUp);
    }
    _isLevelUpDone = hasNewLevels();
    if (_isLevelUpDone || HasMoreToGive())
        co_return LevelUp(StarsEarned(), std::move(onBuildingAndLevelUp), /*skipRegularBuilding=*/!_isLevelUpDone);
    BreadcrumbsLogger::Log("CityController::Restore hud");
    co_await ShowMainIdleUI(StarsEarned(), std::move(onNoLevelUp));
}

Routine CityController::ShowMainIdleUI(int starsEarned, Callback onNoLevelUp) {
    co_await _mainScreenController->GiveFeatureRewardsCoroutine(*this, *_featuresSystem, starsEarned);
    mainScreen->UpdateProgressBar();
    mainScreen->RestorePanels();
    EndWelcome(onNoLevelUp);
}

// --- a level-up

void CityController::LevelUp(int starsEarned, Callback onFinish, bool skipRegularBuilding) {
    _isWelcomeOver = false;
    SetIsOnLevelUp(true);
    BreadcrumbsLogger::Log("CityController::Starts LevelUp");
    StopAllActions();
    mainScreen->ShowHideAll().PlayForward();
    DoLevelUp(starsEarned, std::move(onFinish), skipRegularBuilding);
}

Routine CityController::DoLevelUp(int starsEarned, Callback onFinish, bool skipRegularBuilding) {
    BreadcrumbsLogger::Log("CityController::DoLevelUp");
    cameraController->SetFocus(city->TownHall()->Position(), settings->townhallZoom, /*animated=*/false);
    hapticManager->ApplyHaptic(HapticManager::HapticDuration::TownLevelUp);
    co_await GiveLevelRewards(starsEarned, skipRegularBuilding);

    // Before the first season a special building takes the place of the level's own.
    const auto isBuildingGiven = std::make_shared<bool>(false);
    co_await _mainScreenController->GiveSeasonPassRewardCoroutine(
        *this, IsBarFull(), [isBuildingGiven](bool isSpecial) { *isBuildingGiven = isSpecial; });
    if (*isBuildingGiven) {
        NoteLevel();
        mainScreen->RestorePanels();
    } else {
        co_await BuildForLevel(skipRegularBuilding);
    }
    _mainScreenController->ExecuteCommandQueue();
    SetIsOnLevelUp(false);
    EndWelcome(onFinish);
}

// A building that waits in the queue is the player's as one that he is offered is: from then on the level is paid.
Routine CityController::BuildForLevel(bool skipRegularBuilding) {
    if (_isFrictionlessMetaEnabled && !skipRegularBuilding) {
        _flm->AddPendingBuilding(FrictionLessMetaFeature::kToBeChosen);
        NoteLevel();
        SaveAll();
    }
    co_await ShowInterstitial();
    if (skipRegularBuilding || _isFrictionlessMetaEnabled) co_return RestorePanels();
    mainScreen->ShowHideAll().PlayForward();
    const Choices choices = randomizer->GetCurrentChoices();
    NoteLevel();
    SaveAll();
    co_await BuildModeCoroutine(choices, /*lastBuilding=*/true, {});
}

Routine CityController::GiveLevelRewards(int starsEarned, bool skipRegularBuilding) {
    if (!skipRegularBuilding) co_await _citizensManager->AddPeopleIntoTown(*this, /*endLevel=*/true);
    if (starsEarned > 0 || HasCoinsToGive()) mainScreen->ShowFade(true);  // at once, for what will fly
    co_await Seconds(cityMeta->delayBeforeAnimationStars);
    co_await _mainScreenController->GiveRewardsFromLevelCoroutine(*this);
    co_await _mainScreenController->GiveFeatureRewardsCoroutine(*this, *_featuresSystem, starsEarned);
    co_await _mainScreenController->GiveChestStartsCoroutine(*this, starsEarned, {});
}

Routine CityController::ShowInterstitial() {
    const auto isShown = std::make_shared<bool>(true);
    adsSystem->ShowInterstitialForType(FSType::MetaBeforeBuilding, [isShown] { *isShown = false; });
    co_await Until([isShown] { return !*isShown; });
}

// --- a building that the last visit left undone

// The offer as far as this catalogue knows it. One that names nothing known is drawn anew. Where buildings wait in a
// queue, it waits there.
const CityController::Choices* CityController::OwedBuilding() {
    const Choices* choices = state->GetCurrentChoices(*buildingSettings);
    if (!choices) return nullptr;
    if (_isFrictionlessMetaEnabled) {
        if (_flm->BuildingsPending().empty()) _flm->AddPendingBuilding(FrictionLessMetaFeature::kToBeChosen);
        return nullptr;
    }
    Choices known = *choices;
    std::erase_if(known, [](const BuildingPlacementInfo& choice) { return !choice.Definition(); });
    if (known.size() == choices->size() && !known.empty()) return choices;
    if (known.empty()) {
        state->ResetChoices();
        randomizer->GetCurrentChoices();
    } else {
        state->SetCurrentChoices(&known);
    }
    return state->GetCurrentChoices(*buildingSettings);
}

Routine CityController::RestoreBuild(Choices choices, bool isAll) {
    BreadcrumbsLogger::Log("CityController::RestoreBuild");
    SetIsOnLevelUp(true);
    mainScreen->ShowHideAll().PlayForward();
    co_await GiveLevelRewards(StarsEarned(), /*skipRegularBuilding=*/false);
    mainScreen->ShowFade(false);  // which the stars have left
    const bool isLast = isAll && !IsBarFull();
    if (choices.size() == 1 && choices.front().Definition()->IsSpecialBuilding())
        co_await BuildSpecialModeCoroutine(choices.front(), /*showBuildingScreen=*/true, isLast, {}, {});
    else
        co_await BuildModeCoroutine(choices, isLast, {});
    SetIsOnLevelUp(false);
}
