#pragma once
#include <vector>

#include "city/buildings/BuildingPlacementRewards.h"
#include "core/util/EngineSerializedDictionary.h"

// The catalogue of buildings, and the rules by which they are offered.
class BuildingSettings : public DataAsset {
public:
    using Definitions = std::vector<const BuildingDefinition*>;
    using BuildingChances = EngineSerializedDictionary<EBuildingType, float>;

    // Switched by the feature that lets players choose; never stored.
    bool EnableSelection = false;
    bool BuildingRv = false;  // a premium building is confirmed by a video
    bool EnableBuildingRewards = false;
    bool NextPremium = false;

    const BuildingDefinition& Main() const { return *main; }  // the town hall
    const BuildingDefinition* FindBuilding(int buildingId) const;
    const BuildingDefinition* FindBuildingByName(const std::string& buildingName) const;  // "12_Library" or "12"
    const BuildingDefinition* GetRandomBuilding() const;

    // --- offers
    bool ShouldAddPremiumBuilding(int buildings) const;  // after so many were placed from offers
    // No two of one group. Where there aren't enough groups, the rest are none.
    Definitions GetRandomSelectableBuildingsByType(EBuildingType type, int amount) const;
    Definitions GetSelectableBuildingsFromSizeAndType(const Vec3Int& size, EBuildingType type) const;  // turned or not
    BuildingChances& BuildingChancesByType() { return buildingChances; }                               // percents
    const BuildingChances& BuildingChancesByType() const { return buildingChances; }
    ::BuildingPlacementRewards& BuildingPlacementRewards() { return buildingPlacementRewards; }
    const ::BuildingPlacementRewards& BuildingPlacementRewards() const { return buildingPlacementRewards; }
    const std::vector<Link<BuildingDefinition>>& SpecialBuildingsPreSeasonPass() const {
        return specialBuildingsPreSeasonPass;
    }

    FIELDS(main, allBuildings, selectableBuildings, buildingChances, buildingsForPremium, buildingPlacementRewards,
           specialBuildingsPreSeasonPass)

private:
    Link<BuildingDefinition> main;
    std::vector<Link<BuildingDefinition>> allBuildings, selectableBuildings;
    BuildingChances buildingChances;
    int buildingsForPremium = 0;  // every so many offers there is one; 0 for never
    ::BuildingPlacementRewards buildingPlacementRewards;
    std::vector<Link<BuildingDefinition>> specialBuildingsPreSeasonPass;  // the first ones, in their order
};
