// How the player gets a new building: from its offer to the people who move in.
#include <charconv>

#include "city/CityController.h"
#include "city/CityMainScreenController.h"
#include "city/buildings/BuildMode.h"
#include "city/buildings/BuildPanel.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/choice/BuildingRandomizer.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/grid/City.h"
#include "city/people/CitizensManager.h"
#include "city/rewards/MapRewards.h"
#include "city/screen/CityMainScreen.h"
#include "city/screen/SpecialBuildingScreen.h"
#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/TransactionInfo.h"
#include "economy/rewards/RewardsSystem.h"
#include "economy/rewards/flights/RewardsAnimator.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/season/SeasonPassSystem.h"
#include "game/features/FeaturesSystem.h"
#include "presentation/animation/flights/TweenGroup.h"
#include "presentation/audio/HapticManager.h"
#include "ui/screens/UiSystem.h"

// --- the offer

// Once it stands, its people move in. A city without room for any of them goes on without.
Routine CityController::BuildModeCoroutine(Choices choices, bool lastBuilding, Callback justBuiltCallback) {
    BreadcrumbsLogger::Log("CityController::LevelUp - BuildMode");
    if (!HasRoomForAny(choices)) {
        ForgetOffer(justBuiltCallback);
        co_await mapsRewards->UnlockRewardsRoutine(*this);
    } else {
        const TaskSource<IBuilding*> placed;
        InitBuildingChoices(choices, [=](IBuilding& building) {
            if (justBuiltCallback) justBuiltCallback();
            placed.Finish(&building);
        });
        constexpr float kTilesAppear = 0.3f;
        co_await Seconds(kTilesAppear);
        mainScreen->PlayBuildButtonAnimation(/*active=*/true, /*tutorial=*/false);
        IBuilding& building = *co_await placed;
        mainScreen->PlayBuildButtonAnimation(false, false);
        co_await FinishBuildRoutine(building);
        _onBuildingBuilt.Emit(building);
    }
    if (!lastBuilding) co_return;
    mainScreen->ShowTopPanel();
    ShowCityMainUI();
}

bool CityController::HasRoomFor(const BuildingPlacementInfo& info) const {
    return info.Definition() && BuildMode::HasSpace(*city, *info.Definition());
}

bool CityController::HasRoomForAny(const Choices& choices) const {
    return std::ranges::any_of(choices, [this](const auto& choice) { return HasRoomFor(choice); });
}

void CityController::ForgetOffer(const Callback& justBuiltCallback) {
    Log::Info("CityController: there is no room for another building");
    state->ResetChoices();
    if (justBuiltCallback) justBuiltCallback();
    SaveAll();
}

// What there is no room for isn't shown. Who is quick has chosen before the first choice is made for him.
Routine CityController::InitBuildingChoices(Choices choices, PlacedCallback callback) {
    for (BuildingPlacementInfo& choice : choices)
        if (!HasRoomFor(choice)) choice = {nullptr, std::nullopt};
    co_await mainScreen->BuildPanel().InitBuildingChoices(
        choices, [=, this](const BuildingPlacementInfo& chosen) { SelectBuildingToBuild(chosen, callback, false); });
    if (buildMode) co_return;
    if (choices.size() > 1 && choices[1].Definition()) co_return SelectBuildingToBuild(choices[1], callback, true);
    const auto first = std::ranges::find_if(choices, [](const auto& choice) { return choice.Definition(); });
    SelectBuildingToBuild(*first, callback, true);
}

// The button that fits it comes first, so that nobody confirms it with the one of another.
void CityController::SelectBuildingToBuild(const BuildingPlacementInfo& info, const PlacedCallback& callback,
                                           bool initPanel) {
    if (buildMode && buildMode->State() == BuildMode::States::Placing) return;
    const BuildingDefinition& definition = *info.Definition();
    mainScreen->BuildPanel().SetBuildingIcon(buildingSettings->BuildingRv &&
                                             definition.Type() == EBuildingType::Premium);
    mainScreen->BuildPanel().SelectBuilding(definition, initPanel);
    EnterBuildMode(info, [=, this](IBuilding& building) {
        state->SetBuildingsBySelection(state->BuildingsBySelection() + 1);
        callback(building);
    });
}

// --- the place

void CityController::EnterBuildMode(const BuildingPlacementInfo& info, const PlacedCallback& callback) {
    BreadcrumbsLogger::Log("CityController::EnterBuildMode");
    SetMode(CityMode::Build);
    const bool isLesson = IsOnTutorial.Get() && !buildMode;  // it shows the tiles later than the building
    DisposeBuildMode();
    buildMode = std::make_unique<::BuildMode>(
        *this, *city, *info.Definition(), isLesson,
        [this, info, callback](IBuilding* building) { OnPlaced(info, callback, building); });
    buildMode->InitBuild();
}

// The building, its reward and the end of its offer are saved together.
void CityController::OnPlaced(const BuildingPlacementInfo& info, const PlacedCallback& callback, IBuilding* building) {
    if (!building) return EnterBuildMode(info, callback);  // the city refused the spot
    state->ResetChoices();
    GivePlacementReward(info.Reward());
    mainScreen->BuildPanel().DeInitBuildingButtons();
    SetIdleMode();
    callback(*building);
    SaveAll();
}

void CityController::GivePlacementReward(const std::optional<RewardDefinition>& reward) {
    if (!reward || reward->Type == ERewardType::None) return;
    ServiceLocator::GetService<RewardsSystem>()->AddReward(
        *reward, {TransactionLocation::BuildingPlacement, Tracking::TransactionPlacement::special_tile,
                  Tracking::TransactionSubPlacement::from_meta});
    mainScreen->RewardsAnimator().AnimateItems({*reward}, {});
}

void CityController::FinishBuildMode() {
    BreadcrumbsLogger::Log("CityController::FinishBuildMode");
    if (Mode() == CityMode::Build && buildMode) buildMode->FinishBuild();
}

void CityController::StopBuildMode() {
    BreadcrumbsLogger::Log("CityController::StopBuildMode");
    if (Mode() != CityMode::Build) return;
    if (buildMode) buildMode->StopBuild();
    SetIdleMode();
}

void CityController::SetIdleMode() {
    DisposeBuildMode();
    SetMode(CityMode::Idle);
}

// It may be telling of its end just now, so it goes when that has been heard.
void CityController::DisposeBuildMode() {
    if (!buildMode) return;
    buildMode->Dispose();
    Timers::EndOfFrame([ended = std::shared_ptr<::BuildMode>(std::move(buildMode))] {}).Forget();
}

// --- the people

Routine CityController::FinishBuildRoutine(IBuilding& building) {
    co_await _citizensManager->MoveCharactersToHouse(*this, building);
    co_await DoRankUpAnimation();
    co_await mapsRewards->UnlockRewardsRoutine(*this);
}

Routine CityController::DoRankUpAnimation() {
    constexpr float kLength = 2;
    const CityLevelInfo& info = cityMeta->GetLevelInfo(state->GameLevel());
    if (mainScreen->UpdateState(state->Name(), info.badge.Get(), /*doAnim=*/true)) co_await Seconds(kLength);
}

void CityController::ShowCityMainUI() {
    RestorePanels();
    _mainScreenController->ExecuteCommandQueue();
}

void CityController::RestorePanels() {
    FocusTownHall(true);
    mainScreen->RestorePanels();
}

// --- special buildings

// Before the first season one of them stands for the building of the level.
void CityController::StartSpecialBuilding(const RewardDefinition& rd, bool showBuildingScreen, bool lastBuilding,
                                          Callback finishCallback) {
    const BuildingDefinition* definition = GetBuildingDefinitionFromReward(rd);
    if (!definition) {
        if (finishCallback) finishCallback();
        return;
    }
    if (_isFrictionlessMetaEnabled) {
        _flm->AddPendingBuilding(definition->ID());
        SpecialBuildingScreenCoroutine(*definition, std::move(finishCallback));
        return;
    }
    const Choices choices = randomizer->GetChoicesForBuilding(definition->ID());
    const bool isInSeason = seasonPassSystem->IsSeasonPassAvailable() && !seasonPassSystem->SeasonNeedsToStart();
    if (IsOnLevelUp() && !isInSeason) NoteLevel();
    SaveAll();
    mainScreen->ShowHideAll().RewindToEnd();
    mainScreen->ShowFade(false);
    _specialBuilding =
        BuildSpecialModeCoroutine(choices.front(), showBuildingScreen, lastBuilding, std::move(finishCallback), {});
}

const BuildingDefinition* CityController::GetBuildingDefinitionFromReward(const RewardDefinition& rd) const {
    int id = 0;
    const char* const end = rd.SpecialId.data() + rd.SpecialId.size();
    const bool isNumber = !rd.SpecialId.empty() && std::from_chars(rd.SpecialId.data(), end, id).ptr == end;
    if (rd.Type == ERewardType::SpecialBuilding && isNumber &&
        !(id == FruitsBuildingId() && CheckFruitBuildingIsBuilt()))
        if (const BuildingDefinition* named = buildingSettings->FindBuilding(id)) return named;
    return GetRandomBuilding();
}

// The first ones come in their order.
const BuildingDefinition* CityController::GetRandomBuilding() const {
    const int given = (_flm ? _flm->SpecialBuildingsPendingCount() : 0) + city->SpecialBuildingsCount();
    const auto& first = buildingSettings->SpecialBuildingsPreSeasonPass();
    if (given < int(first.size())) return first[std::size_t(given)].Get();
    const SpecialBuilding* footprint = cityMeta->GetSpecialBuilding();
    return footprint ? randomizer->GetSpecialBuilding(*footprint) : nullptr;
}

// One that is too large for the places that are left gives way to a smaller one, at last to a house.
BuildingPlacementInfo CityController::FitToRoom(const BuildingPlacementInfo& special) {
    if (HasRoomFor(special)) return special;
    int fitting = 0;
    for (const SpecialBuilding& footprint : cityMeta->specialBuildings) {
        const BuildingDefinition* other = randomizer->GetSpecialBuilding(footprint);
        if (other && BuildMode::HasSpace(*city, *other)) fitting = other->ID();
    }
    state->ResetChoices();
    return randomizer->GetChoicesForBuilding(fitting).front();
}

Routine CityController::BuildSpecialModeCoroutine(BuildingPlacementInfo info, bool showBuildingScreen,
                                                  bool lastBuilding, Callback finishedCallback,
                                                  Callback justBuiltCallback) {
    BreadcrumbsLogger::Log("CityController::LevelUp - BuildMode Special");
    mainScreen->RestartTopPanel();
    info = FitToRoom(info);
    if (showBuildingScreen && HasRoomFor(info)) co_await SpecialBuildingScreenCoroutine(*info.Definition(), {});
    co_await BuildSpecialBuildingCoroutine(info, std::move(finishedCallback), std::move(justBuiltCallback));
    if (lastBuilding) ShowCityMainUI();
}

Routine CityController::BuildSpecialBuildingCoroutine(BuildingPlacementInfo info, Callback finishedCallback,
                                                      Callback justBuiltCallback) {
    co_await Seconds(cityMeta->delayAfterSpecialBuildingScreen);
    if (!HasRoomFor(info)) {
        ForgetOffer(justBuiltCallback);
        co_await mapsRewards->UnlockRewardsRoutine(*this);
    } else {
        const TaskSource<IBuilding*> placed;
        mainScreen->BuildPanel().HideBuildingButtons();
        mainScreen->BuildPanel().SetBuildingIcon(false);
        EnterBuildMode(info, [=](IBuilding& building) {
            if (justBuiltCallback) justBuiltCallback();
            placed.Finish(&building);
        });
        co_await NextFrame();
        mainScreen->PlayBuildButtonAnimation(/*active=*/true, /*tutorial=*/false);
        IBuilding& building = *co_await placed;
        mainScreen->PlayBuildButtonAnimation(false, false);
        co_await FinishBuildRoutine(building);
        _onBuildingBuilt.Emit(building);
    }
    if (finishedCallback) finishedCallback();
}

Routine CityController::SpecialBuildingScreenCoroutine(const BuildingDefinition& definition, Callback finishCallback) {
    constexpr float kAppears = 0.2f;
    const Ref<SpecialBuildingScreen> screen =
        UiSystem::ShowScreen<SpecialBuildingScreen>([&](SpecialBuildingScreen& shown) {
            hapticManager->ApplyHaptic(HapticManager::HapticDuration::SpecialBuildingUnlocked);
            shown.Init(definition, {});
        });
    co_await Seconds(kAppears);
    co_await Until([screen] { return !screen || !screen->IsShown(); });
    if (finishCallback) finishCallback();
}

// --- all that wait, one after the other

void CityController::StartContinuosBuildMode(std::function<void(int)> updateBuildPanelNotificationCounter) {
    if (_continousBuildingMode.IsRunning()) return;
    _continousBuildingMode = StartContinuosBuildModeCoroutine(std::move(updateBuildPanelNotificationCounter));
}

Routine CityController::StartContinuosBuildModeCoroutine(std::function<void(int)> updateBuildPanelNotificationCounter) {
    if (!_isFrictionlessMetaEnabled) co_return;
    const auto& pending = _flm->BuildingsPending();
    const auto tellCount = [&] {
        if (updateBuildPanelNotificationCounter) updateBuildPanelNotificationCounter(int(pending.size()));
    };
    if (!pending.empty()) tellCount();
    while (!pending.empty()) {
        mainScreen->ShowHideAll().PlayForward();
        co_await _citizensManager->AddPeopleIntoTown(*this, /*endLevel=*/false);
        const int id = pending.front();
        const bool lastBuilding = pending.size() == 1;
        const Callback justBuilt = [this] { _flm->RemovePendingBuilding(); };
        _continousBuilding = id == FrictionLessMetaFeature::kToBeChosen
                                 ? BuildModeCoroutine(randomizer->GetCurrentChoices(), lastBuilding, justBuilt)
                                 : BuildSpecialModeCoroutine(randomizer->GetChoicesForBuilding(id).front(), false,
                                                             lastBuilding, {}, justBuilt);
        co_await _continousBuilding;
        tellCount();
    }
}

// What hasn't been placed waits on.
void CityController::StopContinuosBuildMode() {
    if (buildMode && buildMode->State() == BuildMode::States::Placing) return;
    _continousBuildingMode.Stop();
    _continousBuilding.Stop();
    StopBuildMode();
    mainScreen->BuildPanel().DeInitBuildingButtons();
    mainScreen->PlayBuildButtonAnimation(false, false);
    mainScreen->ShowTopPanel();
    ShowCityMainUI();
}
