#pragma once
#include <memory>
#include <vector>

#include "city/grid/Place.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Task.h"

class BuildingFactory;
class BuildingLogic;
class BuildingSettings;
class CityCamera;
class CitySettings;
class ITree;
class MapReward;
class Scenery;
struct BuildingState;

// The board on which the city grows: square cells around the middle of the world. It knows what stands where, and where
// a building, a tree or a reward may go. Cells are (x, 0, z); every walk over cells goes by x, then by z, both upwards.
class City : public Component {
public:
    using Places = std::vector<Place*>;

    City();
    ~City() override;

    void Init(const BuildingSettings& buildingSettings);
    void CleanUp();

    // --- cells
    Vec3 GetWorldPosition(int x, int z) const;
    Vec3 GetWorldPosition(const Vec3Int& cell) const { return GetWorldPosition(cell.x, cell.z); }
    Vec3Int GetGrid(const Vec3& worldPosition) const;  // may lie off the board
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
    // Whether one of its neighbours along a side is free; the position is the cell under its middle.
    bool IsSpaceUnlock(const Vec3Int& position, const Vec3Int& size) const;
    Places GetBuildPlaces(const Vec3Int& start, const Vec3Int& size) const;
    float GetClosestSpace(const Vec3& from, const Places& busyPlaces) const;  // in cells; 100000: none can be built on

    // --- what stands on them
    void PlaceObject(ICityEntity& entity, const Vec3& position, const Vec3Int& size);
    void ClearSpace(const Vec3Int& start, const Vec3Int& size);
    void ClearPlaces(const Places& toClear, bool excludeBuilding);
    void ClearPlacesAroundBuildings();

    // --- around buildings
    Places GetPlacesAroundPlace(const Places& buildingPlaces) const;
    Places GetPlacesAroundPlace(Place& buildingPlace) const { return GetPlacesAroundPlace(Places{&buildingPlace}); }
    Places GetPlacesAroundBuildings() const;
    // Its own cells and those around them, whatever stands there.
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
    Task<> GenerateBuildings(const std::vector<BuildingState>& saved);  // those that fit; done when the call returns
    Task<::BuildingVisuals*> LoadBuildingVisuals(const BuildingDefinition& definition);
    ::MapReward& PlaceMapReward(const ::MapReward& mapRewardTemplate, const Vec3Int& pivotTile);
    const std::vector<IBuilding*>& Buildings() const { return buildings; }  // in the order in which they were placed
    BuildingLogic* TownHall() const { return _townHall; }
    int SpecialBuildingsCount() const { return _specialBuildingsCount; }

    // --- trees and clouds
    Task<> GenerateTrees(Places placesAroundBuildings);
    void AddClouds(const Places& placesAroundBuildings);
    void ShowGardens(bool areShown);  // the flowers on free land around the houses

    const CitySettings& Settings() const { return *settings; }
    CityCamera& CameraController() const { return *cityCamera; }
    SceneObject& TreesRoot() const { return *treesRoot; }
    SceneObject& CloudsRoot() const { return *cloudsRoot; }
    SceneObject& CharactersRoot() const { return *charactersRoot; }

    FIELDS(treesRoot, housesRoot, charactersRoot, cloudsRoot, cityCamera, settings)

protected:
    void Awake() override;
    void LateUpdate() override;
    void OnDestroy() override;

private:
    Vec3Int StartOf(const Vec3Int& size, const Vec3& center) const;
    void DestroyObjects(const std::vector<ICityEntity*>& toRemove);

    Link<SceneObject> treesRoot, housesRoot, charactersRoot, cloudsRoot;
    Link<CityCamera> cityCamera;
    Link<CitySettings> settings;

    const BuildingSettings* _buildingSettings = nullptr;
    int _size = 0;                               // of the board, since it was laid out
    std::vector<std::unique_ptr<Place>> places;  // by x, then z
    std::unique_ptr<BuildingFactory> buildingFactory;
    std::vector<std::unique_ptr<BuildingLogic>> _placed;  // also those that were destroyed since
    std::vector<IBuilding*> buildings;
    BuildingLogic* _townHall = nullptr;
    int _specialBuildingsCount = 0;
    std::unique_ptr<Scenery> _scenery;
    Subscriptions _disposable;
};
