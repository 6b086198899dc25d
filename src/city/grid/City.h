#pragma once
#include <memory>
#include <vector>

#include "city/grid/Place.h"
#include "engine/tasks/Task.h"

class BuildingLogic;
class BuildingFactory;
class BuildingSettings;
class CityCamera;
class CitySettings;
class ITree;
class MapReward;
struct BuildingState;

// The board on which the city grows: square cells around the middle of the world. It knows what stands where, and where
// a building, a tree or a reward may go. Cells are (x, 0, z); every walk over cells goes by x, then by z, both upwards.
class City : public Component {
public:
    using Places = std::vector<Place*>;

    void Init(const BuildingSettings& buildingSettings);
    void CleanUp();

    // --- cells
    Vec3 GetWorldPosition(int x, int z) const;
    Vec3 GetWorldPosition(const Vec3Int& cell) const { return GetWorldPosition(cell.x, cell.z); }
    Vec3Int GetGrid(const Vec3& worldPosition) const;
    Vec3 GetCenter(const Vec3Int& start, const Vec3Int& size) const;
    Vec3Int GetCenterTile() const;
    bool IsValidGrid(const Vec3Int& cell) const;
    bool IsValidSpace(const Vec3Int& start, const Vec3Int& size) const;
    Place* GetPlace(int x, int z) const;  // none off the board
    Place* GetPlace(const Vec3Int& cell) const { return GetPlace(cell.x, cell.z); }
    Place* GetPlace(const Vec3& worldPosition) const { return GetPlace(GetGrid(worldPosition)); }
    bool IsFreeSpace(const Vec3Int& start, const Vec3Int& size) const;
    bool IsFreeSpace(int x, int z) const;
    bool IsBuildSpace(const Vec3Int& start, const Vec3Int& size) const;
    bool IsSpaceUnlock(const Vec3Int& position, const Vec3Int& size) const;
    Places GetBuildPlaces(const Vec3Int& start, const Vec3Int& size) const;
    float GetClosestSpace(const Vec3& from, const Places& busyPlaces) const;

    // --- what stands on them
    void PlaceObject(ICityEntity& entity, const Vec3& position, const Vec3Int& size);
    void ClearSpace(const Vec3Int& start, const Vec3Int& size);
    void ClearPlaces(const Places& toClear, bool excludeBuilding);
    void ClearPlacesAroundBuildings();

    // --- around buildings
    Places GetPlacesAroundPlace(const Places& buildingPlaces) const;
    Places GetPlacesAroundPlace(Place& buildingPlace) const { return GetPlacesAroundPlace(Places{&buildingPlace}); }
    Places GetPlacesAroundBuildings() const;
    Places GetPlacesAroundBuilding(const Vec3Int& buildingSize, const Vec3& buildingPosition) const;
    Places GetPlacesAroundBuilding(const IBuilding& building) const;
    // Where a building of that size may go, next to another one; the spaces live until they are let go of.
    int GetBuildSpaces(const Vec3Int& size, Places& places, std::vector<std::shared_ptr<Space>>& spaces) const;
    Places GetRewardPlaces(int distance) const;
    std::vector<ITree*> GetTreePlacesAroundBuildings(const Places& currentBuildingPlaces) const;

    // --- buildings and rewards
    BuildingLogic& CreateBuilding(const BuildingDefinition& definition, const Vec3Int& cell);
    Task<IBuilding*> PlaceBuildingUnchecked(const BuildingDefinition& definition, Vec3Int cell, bool animated);
    Task<IBuilding*> PlaceBuilding(const BuildingDefinition& definition, Vec3Int cell, bool animated);  // none: refused
    Task<> GenerateBuildings(const std::vector<BuildingState>& buildings);
    Task<::BuildingVisuals*> LoadBuildingVisuals(const BuildingDefinition& definition);
    ::MapReward& PlaceMapReward(const ::MapReward& mapRewardTemplate, const Vec3Int& pivotTile);
    const std::vector<IBuilding*>& Buildings() const;
    BuildingLogic* TownHall() const;
    int SpecialBuildingsCount() const;

    // --- trees and clouds
    Task<> GenerateTrees(Places placesAroundBuildings);
    void AddClouds(const Places& placesAroundBuildings);

    const CitySettings& Settings() const;
    CityCamera& CameraController() const;
    SceneObject& HousesRoot() const;
    SceneObject& CharactersRoot() const;
};
