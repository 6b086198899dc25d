#pragma once
#include <map>
#include <vector>

#include "city/buildings/BuildingDefinition.h"
#include "economy/rewards/RewardDefinition.h"

class BuildingPlacementRewards;

// The catalogue of buildings, and the rules by which they are offered.
class BuildingSettings : public DataAsset {
public:
    // Switched by the feature that lets players choose; never stored.
    bool EnableSelection = false;
    bool BuildingRv = false;  // a premium building is confirmed by a video
    bool EnableBuildingRewards = false;
    bool NextPremium = false;

    const BuildingDefinition& Main() const;  // the town hall
    const BuildingDefinition* FindBuilding(int buildingId) const;
    const BuildingDefinition* FindBuildingByName(const std::string& buildingName) const;  // "12_Library" or "12"
    bool ShouldAddPremiumBuilding(int buildings);
    std::vector<const BuildingDefinition*> GetRandomSelectableBuildingsByType(EBuildingType type, int amount) const;
    std::vector<const BuildingDefinition*> GetSelectableBuildingsFromSizeAndType(const Vec3Int& size,
                                                                                 EBuildingType type) const;
    const BuildingDefinition* GetRandomBuilding() const;

    std::map<EBuildingType, float>& BuildingChancesByType();
    ::BuildingPlacementRewards& BuildingPlacementRewards();
    const std::vector<const BuildingDefinition*>& SpecialBuildingsPreSeasonPass() const;
};
