#include "city/CityController.h"

#include "city/CityMainScreenController.h"
#include "city/buildings/BuildMode.h"
#include "city/buildings/BuildingLogic.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/choice/BuildingRandomizer.h"
#include "city/buildings/pending/FrictionLessMetaFeature.h"
#include "city/grid/City.h"
#include "city/grid/CityCamera.h"
#include "city/grid/RoadBuilder.h"
#include "city/people/CharacterSettings.h"
#include "city/people/CharactersController.h"
#include "city/people/CharactersFactory.h"
#include "city/people/CitizenSettings.h"
#include "city/people/CitizensManager.h"
#include "city/people/EmojisController.h"
#include "city/rewards/MapRewards.h"
#include "city/screen/CityMainScreen.h"
#include "city/settings/CityMetaSettings.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "city/walking/NavigationSystem.h"
#include "core/persistence/PersistenceDataSystem.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "engine/base/Random.h"
#include "engine/ui/Canvas.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "features/season/SeasonPassSystem.h"
#include "game/boot/ReloadingView.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/goals/GameScoreSystem.h"
#include "presentation/audio/HapticManager.h"
#include "services/ads/AdsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "shooter/touches/TouchManager.h"
#include "tutorials/overlay/TutorialOverlay.h"

REGISTER_COMPONENT(CityController);

CityController::CityController() = default;
CityController::~CityController() = default;

// --- it comes up

void CityController::Start() { Boot(); }

// Whoever waits for a city that can't be built must hear of it.
Task<> CityController::Boot() {
    Touches::TouchManager::Clean();
    try {
        co_await Init();
    } catch (...) {
        ReloadingView::ShowFailure();
        throw;
    }
    _onLoaded.Emit(*this);
}

Task<> CityController::Init() {
    BreadcrumbsLogger::Log("CityController::Init");
    hapticManager = ServiceLocator::GetService<HapticManager>();
    playerData = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    gameScoreSystem = ServiceLocator::GetService<GameScoreSystem>();
    adsSystem = ServiceLocator::GetService<Corvex::AdsSystem>();
    seasonPassSystem = ServiceLocator::GetService<SeasonPassSystem>();
    _featuresSystem = ServiceLocator::GetService<FeaturesSystem>();
    _flm = _featuresSystem->GetFeature<FrictionLessMetaFeature>();
    _isFrictionlessMetaEnabled = _flm && _flm->Enabled();
    mapsRewards = std::make_unique<::MapRewards>(*city);
    LoadState();
    co_await InitCity();
}

void CityController::LoadState() {
    state = CityState::Load();
    if (state) return;
    constexpr int kLeastSeed = 100001, kSeedsEnd = 999999;
    state = std::make_unique<CityState>();
    state->SetTotalHousedPeople(cityMeta->initial.housedPeople);
    state->SetPeople(cityMeta->initial.people);
    state->SetName(Terms::Get(cityMeta->initial.name));
    state->SetSeed(Random::Range(kLeastSeed, kSeedsEnd));
    state->Save(true);
}

Task<> CityController::InitCity() {
    buildingSettings = &settings->BuildingSettings();
    city->Init(*buildingSettings);
    charactersController->Init(settings->CitizenSettings(), settings->gridSize);
    _citizensManager = std::make_unique<CitizensManager>(*city, *state, *cityMeta, *charactersController);
    co_await CreateTownhall();
    co_await WhenAll({roadBuilder->Init(), CreateBuildings(), CreateOtherCityObjects()});
    randomizer = std::make_unique<BuildingRandomizer>(*buildingSettings, *cityMeta, *state);
    state->StartSavingCycle();
    emojisController->Init(*this, *characterSettings);
    state->Save(true);
    FocusTownHall(false);
}

Task<> CityController::CreateTownhall() {
    BreadcrumbsLogger::Log("CreateOtherCityObjects - CreateTownhall");
    const BuildingDefinition& townHall = buildingSettings->Main();
    const int middle = settings->size / 2;
    const Vec3Int cell(middle - townHall.Size().x / 2, 0, middle - townHall.Size().z / 2);
    co_await city->PlaceBuildingUnchecked(townHall, cell, /*animated=*/false);
    co_await charactersController->SpawnTownHallCharacters(state->People(), /*animated=*/false);
}

Task<> CityController::CreateBuildings() {
    BreadcrumbsLogger::Log("CreateOtherCityObjects - CreateBuildings");
    co_await city->GenerateBuildings(state->Buildings());
    roadBuilder->Build();
}

Task<> CityController::CreateOtherCityObjects() {
    BreadcrumbsLogger::Log("CreateOtherCityObjects - Creating clouds and characters ");
    UpdateNavMesh();
    const City::Places around = city->GetPlacesAroundBuildings();
    co_await city->GenerateTrees(around);
    city->AddClouds(around);
    co_await charactersController->SpawnCityCharacters(/*animated=*/false);
}

void CityController::Update() {
    lifetime += Clock::UnscaledDelta();
    HurryIfTapped();
}

// --- a visit

void CityController::FocusTownHall(bool animated) {
    if (!cameraController || !city || !city->TownHall()) return;
    cameraController->SetFocus(city->TownHall()->Position() + cameraOffset, CityCamera::kDefaultZoom, animated);
}

void CityController::EnableTouches(bool enable) { cameraController->LockTouches = !enable; }

void CityController::AddBuildingToState(const IBuilding& building, const Vec3Int& start,
                                        const std::vector<Place*>& buildPlaces, bool spaceChanged) {
    const BuildingDefinition& definition = building.Definition();
    state->AddBuilding(definition.ID(), start.x, start.z);
    if (auto* tracking = GameTrackingSystem::Find())
        tracking->TrackHousePlaced(definition.Type() == EBuildingType::Basic, spaceChanged, {start.x, start.z});
    roadBuilder->BuildAroundBuilding(buildPlaces);
    UpdateNavMesh();
}

void CityController::UpdateNavMesh() { navigation->UpdateNavMesh(/*asyncUpdate=*/true); }

int CityController::FruitsBuildingId() const {
    const auto* feature = _featuresSystem->GetFeature<BonusFruitLevelsFeature>();
    const BuildingDefinition* building = feature ? feature->FruitBuildingDefinition() : nullptr;
    return building ? building->ID() : 0;
}

bool CityController::CheckFruitBuildingIsBuilt() const {
    if (!_featuresSystem->IsFeatureEnabled<BonusFruitLevelsFeature>()) return true;
    return std::ranges::count(state->Buildings(), FruitsBuildingId(), &BuildingState::id) > 0;
}

// The game loads anew right after it. Until then the parts of this city keep the state that they know.
void CityController::ReloadState() {
    std::unique_ptr<CityState> loaded = CityState::Load();
    if (!loaded) return;
    state->StopSavingCycle();
    if (!_replacedState) _replacedState = std::move(state);  // a second copy may come before the game has loaded
    state = std::move(loaded);
}

void CityController::StopAllActions() {
    Routines::StopAll(*this);
    cameraController->LockTouches = false;
    if (IsOnTutorial.Get() && mainScreen) mainScreen->TutorialPanel().HideAll();
    IsOnTutorial.Set(false);
    DisposeBuildMode();
}

void CityController::Unload() {
    if (auto* tracking = GameTrackingSystem::Find())
        tracking->TrackTownClose(std::trunc(lifetime), cameraController->CameraMoves());
    CleanUp();
}

void CityController::CleanUp() {
    StopAllActions();
    SetMode(CityMode::Idle);
    charactersController->Factory().CleanUp();
    roadBuilder->CleanUp();
    city->CleanUp();
}

// A phone may end a game that was left without telling it.
void CityController::OnApplicationFocus(bool hasFocus) {
    if (!hasFocus && state && state->IsDirty()) state->Save(true);
}

void CityController::OnDestroy() {
    if (_isHurried) Clock::SetScale(_usualTimeScale);
    DisposeBuildMode();
    if (!state) return;
    state->Save(false);
    state->StopSavingCycle();
}

// --- what others hear

void CityController::SetMode(CityMode mode) {
    city->ShowGardens(mode != CityMode::Build);  // free tiles lie there
    _mode.Set(mode);
    _onMode.Emit(mode);
}

void CityController::SetIsOnLevelUp(bool isOnLevelUp) {
    _isOnLevelUp.Set(isOnLevelUp);
    _onLevelUp.Emit(isOnLevelUp);
}
