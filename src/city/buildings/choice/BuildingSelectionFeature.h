#pragma once
#include "city/buildings/BuildingPlacementRewards.h"
#include "game/features/Feature.h"

class BuildingSettings;
class CitySettings;
class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_BuildingSelectionSettings;
}

// Lets players choose among several buildings, some of which bring something with them.
class BuildingSelectionFeature : public Feature {
public:
    void Enable() override;
    void Disable() override;
    std::unique_ptr<DebugPanels::FeatureDebug> CreateDebug() override;

    void SetNextPremium(bool b);

    static EBuildingType GetBuildingType(const std::string& typeString);  // Unselectable, if there is no such type
    // ["Coins:50-100", "Boosters:1"]; what makes no sense is left out.
    static std::vector<BuildingPlacementReward> GetRewards(const std::vector<std::string>& rewardsString);

    FIELDS_OF(Feature, _remoteSettingsSystem, _settings)

private:
    void LoadChances(const std::vector<std::string>& chances);

    Link<RemoteSettingsSystem> _remoteSettingsSystem;
    Link<CitySettings> _settings;
    const Tamber::Data::Remote::Config::Model::RCM_BuildingSelectionSettings* _featureSettings = nullptr;
    Link<BuildingSettings> _buildingSettings;  // those that it was switched on for
};
