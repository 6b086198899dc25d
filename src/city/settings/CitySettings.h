#pragma once
#include <vector>

#include "core/util/EngineSerializedDictionary.h"
#include "engine/animation/AnimationCurve.h"
#include "engine/assets/Template.h"
#include "engine/render/Material.h"

class BuildingSettings;
class CitizenSettings;
class RemoteSettingsSystem;

struct TreeWeight {
    Link<Template> Tree;
    int Weight = 1;
    FIELDS(Tree, Weight)
};

// What grows lower than trees.
struct PlantKind {
    Link<Material> look;
    float size = 0.7f;
    int weight = 1;
    bool isPond = false;  // lies flat, and has its cell to itself
    FIELDS(look, size, weight, isPond)
};

// How large the city is, what grows and lies there, and how the camera moves. Which buildings and citizens it has is
// chosen from afar.
class CitySettings : public DataAsset {
public:
    using BuildingSettingsDic = EngineSerializedDictionary<std::string, Link<BuildingSettings>>;
    using CitizenSettingsDic = EngineSerializedDictionary<std::string, Link<CitizenSettings>>;

    ::BuildingSettings& BuildingSettings() const { return *currentBuildingSettings; }
    const ::CitizenSettings& CitizenSettings() const { return *currentCitizenSettings; }
    void Sync();

    std::vector<TreeWeight> trees;
    std::vector<PlantKind> plants;
    float treesCloudsDistanceOfffset = 3, cloudsRate = 0.1f;
    Link<Template> cloudTile;
    int size = 20;  // cells on each side
    float gridSize = 2;
    Link<Template> tile, selectedArrow;
    float lerpBuildingAnimationTime = 0;
    Color treeBuildModeColor;
    AnimationCurve lerpBuildingAnimationCurve;
    Link<Template> road, road90, roadX, roadT;
    float cameraDistance = 7, defaultZoom = 12, townhallZoom = 20, minZoom = 5, maxZoom = 20;
    float damping = 5, boundsStretch = 10, bottomSafeZone = 0;
    Link<Template> buildingSpawnFx;

    Link<::BuildingSettings> currentBuildingSettings;
    Link<::CitizenSettings> currentCitizenSettings;

    FIELDS(remoteSystem, buildingSettings, citizenSettings, trees, plants, treesCloudsDistanceOfffset, cloudsRate,
           cloudTile, size, gridSize, tile, selectedArrow, lerpBuildingAnimationTime, treeBuildModeColor,
           lerpBuildingAnimationCurve, road, road90, roadX, roadT, cameraDistance, defaultZoom, townhallZoom, minZoom,
           maxZoom, damping, boundsStretch, bottomSafeZone, buildingSpawnFx)

protected:
    void OnEnable() override;

private:
    Link<RemoteSettingsSystem> remoteSystem;
    BuildingSettingsDic buildingSettings;
    CitizenSettingsDic citizenSettings;
    Subscription _remoteUpdated;
};
