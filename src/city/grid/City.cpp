#include "city/grid/City.h"

#include <unordered_set>

#include "city/buildings/BuildingAnimatorController.h"
#include "city/buildings/BuildingFactory.h"
#include "city/buildings/BuildingLogic.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/BuildingVisuals.h"
#include "city/grid/CityCamera.h"
#include "city/rewards/MapReward.h"
#include "city/scenery/CloudTile.h"
#include "city/scenery/Scenery.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "core/messages/GlobalGameMessages.h"
#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/streams/Broker.h"
#include "presentation/audio/HapticManager.h"

using GlobalGameMessages::SeasonPassStartMessage;

REGISTER_COMPONENT(City);

namespace {
constexpr Vec3Int kOne{1, 0, 1};
constexpr float kNowhere = 100000;

// Calls for each cell of a rectangle, by x, then by z; until it answers false.
template <class Visit>
bool EachCell(const Vec3Int& start, const Vec3Int& size, Visit visit) {
    for (int x = start.x; x < start.x + size.x; ++x)
        for (int z = start.z; z < start.z + size.z; ++z)
            if (!visit(x, z)) return false;
    return true;
}

// Places in the order in which they were met, each once.
class MetPlaces {
public:
    void Add(Place* place) {
        if (place && _known.insert(place).second) all.push_back(place);
    }
    City::Places all;

private:
    std::unordered_set<Place*> _known;
};
}  // namespace

City::City() = default;
City::~City() = default;

void City::Awake() {
    _scenery = std::make_unique<Scenery>(*this, *settings, *cloudsRoot);
    _disposable += Broker::On<SeasonPassStartMessage>().Subscribe([this](const SeasonPassStartMessage& message) {
        _scenery->UpdateTrees(message.HasGraphicStyle, message.GraphicStyle);
    });
}

void City::LateUpdate() {
    if (treesRoot->IsActive()) _scenery->DrawTrees(*cityCamera);
}

void City::OnDestroy() {
    CleanUp();
    _disposable.Clear();
}

void City::Init(const BuildingSettings& buildingSettings) {
    BreadcrumbsLogger::Log("City::Init");
    _buildingSettings = &buildingSettings;
    _size = settings->size;
    places.clear();
    EachCell({0, 0, 0}, {_size, 0, _size},
             [this](int x, int z) { return places.push_back(std::make_unique<Place>(x, z)), true; });
    buildingFactory = std::make_unique<BuildingFactory>(*housesRoot);
}

void City::CleanUp() {
    buildings.clear();
    if (buildingFactory) buildingFactory->DeInit();
    for (const auto& place : places) {
        if (::MapReward* reward = place->MapReward()) reward->Owner().Destroy();
        place->DestroyAll();
    }
    _scenery->Clear();
    _placed.clear();
    _townHall = nullptr;
    _specialBuildingsCount = 0;
}

// --- cells

Vec3 City::GetWorldPosition(int x, int z) const {
    const float size = float(settings->size), grid = settings->gridSize;
    return {grid * (float(x) - size * 0.5f + 0.5f), 0, grid * (float(z) - size * 0.5f + 0.5f)};
}

Vec3Int City::GetGrid(const Vec3& at) const {
    const float half = float(settings->size) * 0.5f, grid = settings->gridSize;
    return {int(at.x / grid + half), 0, int(at.z / grid + half)};
}

Vec3 City::GetCenter(const Vec3Int& start, const Vec3Int& size) const {
    const float grid = settings->gridSize;
    return GetWorldPosition(start) + Vec3(size.x, 0, size.z) * grid * 0.5f - Vec3(grid, 0, grid) * 0.5f;
}

Vec3Int City::GetCenterTile() const { return {settings->size / 2, 0, settings->size / 2}; }

// The other way round than GetCenter.
Vec3Int City::StartOf(const Vec3Int& size, const Vec3& center) const {
    return GetGrid(center) - Vec3Int(size.x / 2, 0, size.z / 2);
}

bool City::IsValidGrid(const Vec3Int& cell) const {
    return cell.x >= 0 && cell.z >= 0 && cell.x < settings->size && cell.z < settings->size;
}

bool City::IsValidSpace(const Vec3Int& start, const Vec3Int& size) const {
    return IsValidGrid(start) && size.x <= settings->size - start.x && size.z <= settings->size - start.z;
}

Place* City::GetPlace(int x, int z) const {
    if (x < 0 || z < 0 || x >= _size || z >= _size) return nullptr;
    return places[std::size_t(x * _size + z)].get();
}

bool City::IsFreeSpace(int x, int z) const {
    const Place* place = GetPlace(x, z);
    return place && place->IsFree();
}

bool City::IsFreeSpace(const Vec3Int& start, const Vec3Int& size) const {
    return EachCell(start, size, [this](int x, int z) { return IsFreeSpace(x, z); });
}

bool City::IsBuildSpace(const Vec3Int& start, const Vec3Int& size) const {
    return EachCell(start, size, [this](int x, int z) {
        const Place* place = GetPlace(x, z);
        return place && place->CanBuild();
    });
}

bool City::IsSpaceUnlock(const Vec3Int& position, const Vec3Int& size) const {
    const Vec3Int start = position - Vec3Int(size.x / 2, 0, size.z / 2), end = start + size;
    for (int x = start.x; x < end.x; ++x)
        if (IsFreeSpace(x, start.z - 1) || IsFreeSpace(x, end.z)) return true;
    for (int z = start.z; z < end.z; ++z)
        if (IsFreeSpace(start.x - 1, z) || IsFreeSpace(end.x, z)) return true;
    return false;
}

City::Places City::GetBuildPlaces(const Vec3Int& start, const Vec3Int& size) const {
    Places found;
    EachCell(start, size, [&](int x, int z) {
        if (Place* place = GetPlace(x, z)) found.push_back(place);
        return true;
    });
    return found;
}

float City::GetClosestSpace(const Vec3& from, const Places& busyPlaces) const {
    float closest = kNowhere;
    for (const Place* place : busyPlaces)
        if (place->CanBuild()) closest = std::min(closest, glm::distance(from, Vec3(place->X, 0, place->Z)));
    return closest;
}

// --- what stands on them

void City::PlaceObject(ICityEntity& entity, const Vec3& position, const Vec3Int& size) {
    constexpr Vec3 kInside{0.1f, 0, 0.1f};
    const Vec3 half = Vec3(size.x, 0, size.z) * settings->gridSize * 0.5f;
    const Vec3Int first = GetGrid(position - half + kInside), last = GetGrid(position + half - kInside);
    for (Place* place : GetBuildPlaces(first, last - first + kOne)) place->Add(entity);
}

void City::ClearSpace(const Vec3Int& start, const Vec3Int& size) { ClearPlaces(GetBuildPlaces(start, size), false); }

void City::ClearPlaces(const Places& toClear, bool excludeBuilding) {
    std::vector<ICityEntity*> toRemove;
    for (const Place* place : toClear)
        for (ICityEntity* entity : place->Objects())
            if (!(excludeBuilding && dynamic_cast<IBuilding*>(entity)) && !std::ranges::count(toRemove, entity))
                toRemove.push_back(entity);
    for (Place* place : toClear) place->Remove(toRemove);
    DestroyObjects(toRemove);
}

void City::ClearPlacesAroundBuildings() { ClearPlaces(GetPlacesAroundBuildings(), false); }

// A cloud stays in the sky though its ground was cleared.
void City::DestroyObjects(const std::vector<ICityEntity*>& toRemove) {
    for (ICityEntity* entity : toRemove) {
        if (dynamic_cast<Cloud*>(entity)) continue;
        if (auto* building = dynamic_cast<IBuilding*>(entity)) std::erase(buildings, building);
        if (auto* tree = dynamic_cast<FakeTree*>(entity)) _scenery->Fell(*tree);
        entity->Destroy();
    }
}

// --- around buildings

City::Places City::GetPlacesAroundPlace(const Places& buildingPlaces) const {
    BreadcrumbsLogger::Log("City:: GetPlacesAroundPlace");
    MetPlaces around;
    for (const Place* center : buildingPlaces)
        for (Place* place : GetBuildPlaces(Vec3Int(center->X, 0, center->Z) - kOne, kOne * 3))
            if (place->CanBuild()) around.Add(place);
    return around.all;
}

City::Places City::GetPlacesAroundBuildings() const {
    BreadcrumbsLogger::Log("City:: GetPlacesAroundBuildings");
    MetPlaces around;
    for (const IBuilding* building : buildings)
        for (Place* place : GetPlacesAroundBuilding(*building))
            if (place->CanBuild()) around.Add(place);
    return around.all;
}

City::Places City::GetPlacesAroundBuilding(const Vec3Int& buildingSize, const Vec3& buildingPosition) const {
    return GetBuildPlaces(StartOf(buildingSize, buildingPosition) - kOne, buildingSize + kOne * 2);
}

City::Places City::GetPlacesAroundBuilding(const IBuilding& building) const {
    return GetPlacesAroundBuilding(building.Definition().Size(), building.Position());
}

int City::GetBuildSpaces(const Vec3Int& size, Places& around, std::vector<std::shared_ptr<Space>>& spaces) const {
    spaces.clear();
    MetPlaces met;
    for (const IBuilding* building : buildings) {
        const Vec3Int& its = building->Definition().Size();
        const Vec3Int first = StartOf(its, building->Position()) - size, reach = its + size;
        EachCell({0, 0, 0}, reach + kOne, [&](int i, int j) {
            const bool isCorner = (i == 0 || i == reach.x) && (j == 0 || j == reach.z);
            const Vec3Int start = first + Vec3Int(i, 0, j);
            if (!isCorner && IsValidSpace(start, size) && IsBuildSpace(start, size))
                spaces.push_back(std::make_shared<Space>(start, size));
            return true;
        });
    }
    for (const auto& space : spaces)
        for (Place* place : GetBuildPlaces(space->start, space->size)) met.Add(place);
    around = std::move(met.all);
    return int(spaces.size());
}

City::Places City::GetRewardPlaces(int distance) const {
    const Places around = GetPlacesAroundBuildings();
    Places candidates, found;
    std::vector<std::shared_ptr<Space>> spaces;
    GetBuildSpaces({distance, 0, distance}, candidates, spaces);
    for (Place* place : candidates)
        if (place->CanAddReward() && GetClosestSpace(Vec3(place->X, 0, place->Z), around) >= float(distance - 1))
            found.push_back(place);
    return found;
}

std::vector<ITree*> City::GetTreePlacesAroundBuildings(const Places& currentBuildingPlaces) const {
    BreadcrumbsLogger::Log("City:: GetTreePlacesAroundBuildings");
    std::vector<ITree*> trees;
    for (const Place* place : GetPlacesAroundPlace(currentBuildingPlaces))
        for (ICityEntity* entity : place->Objects())
            if (auto* tree = dynamic_cast<ITree*>(entity); tree && tree->isActive() && !std::ranges::count(trees, tree))
                trees.push_back(tree);
    return trees;
}

// --- buildings and rewards

BuildingLogic& City::CreateBuilding(const BuildingDefinition& definition, const Vec3Int& cell) {
    const Vec3 center = GetCenter(cell, definition.Size());
    BuildingLogic& building = *_placed.emplace_back(
        std::make_unique<BuildingLogic>(*buildingFactory, definition, center, settings->gridSize));
    PlaceObject(building, center, definition.Size());
    buildings.push_back(&building);
    if (&definition == &_buildingSettings->Main()) _townHall = &building;
    if (definition.IsSpecialBuilding()) ++_specialBuildingsCount;
    return building;
}

Task<IBuilding*> City::PlaceBuildingUnchecked(const BuildingDefinition& definition, Vec3Int cell, bool animated) {
    BuildingLogic& building = CreateBuilding(definition, cell);
    if (!animated) co_return &building;
    if (::BuildingVisuals* visuals = co_await building.SpawnBuilding())
        visuals->BuildingAnimatorController().Place(settings->buildingSpawnFx.Get());
    ServiceLocator::GetService<HapticManager>()->ApplyHaptic(HapticManager::HapticDuration::PlacingBuilding);
    _scenery->HideCloudsIfNeeded(cell, definition.Size() + kOne * int(settings->treesCloudsDistanceOfffset));
    co_return &building;
}

Task<IBuilding*> City::PlaceBuilding(const BuildingDefinition& definition, Vec3Int cell, bool animated) {
    BreadcrumbsLogger::Log("City:: PlaceBuilding");
    if (!IsValidSpace(cell, definition.Size()) || !IsBuildSpace(cell, definition.Size())) co_return nullptr;
    co_return co_await PlaceBuildingUnchecked(definition, cell, animated);
}

// What was saved may come from elsewhere: a building that this game doesn't know, or a place that the board hasn't got.
Task<> City::GenerateBuildings(const std::vector<BuildingState>& saved) {
    for (const BuildingState& state : saved) {
        const BuildingDefinition* definition = _buildingSettings->FindBuilding(state.id);
        if (definition && IsValidSpace({state.x, 0, state.z}, definition->Size()))
            co_await PlaceBuildingUnchecked(*definition, {state.x, 0, state.z}, false);
        else
            Log::Info(fmt::format("GenerateBuildings: Can't place building at {}:{}", state.x, state.z));
    }
}

Task<::BuildingVisuals*> City::LoadBuildingVisuals(const BuildingDefinition& definition) {
    return buildingFactory->GetBuilding(definition);
}

// Clouds hang high: those that would hide it are over the cells before it.
::MapReward& City::PlaceMapReward(const ::MapReward& mapRewardTemplate, const Vec3Int& pivotTile) {
    constexpr int kBefore = 4;
    const Vec3Int& size = mapRewardTemplate.Size();
    _scenery->HideCloudsIfNeeded(pivotTile - Vec3Int(0, 0, kBefore), size + Vec3Int(kBefore, 0, kBefore));
    ClearSpace(pivotTile, size);
    const Vec3 center = GetCenter(pivotTile, size);
    auto& reward =
        *Instantiate(mapRewardTemplate.Owner(), center, kNoRotation, housesRoot.Get()).GetComponent<::MapReward>();
    reward.PivotTile = pivotTile;
    PlaceObject(reward, center, size);
    return reward;
}

// --- trees and clouds

Task<> City::GenerateTrees(Places placesAroundBuildings) { return _scenery->GenerateTrees(placesAroundBuildings); }
void City::AddClouds(const Places& placesAroundBuildings) { _scenery->AddClouds(placesAroundBuildings); }
void City::ShowGardens(bool areShown) { _scenery->ShowGardens(areShown); }
