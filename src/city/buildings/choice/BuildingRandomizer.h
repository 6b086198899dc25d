#pragma once
#include <map>
#include <vector>

#include "city/buildings/BuildingPlacementInfo.h"

class BuildingSettings;
class CityMetaSettings;
class CityState;
enum class EBuildingType;
struct SpecialBuilding;

// Draws the buildings that the player may place next. An offer is remembered with the city until it is answered, so
// that it is the same one after a restart.
class BuildingRandomizer {
public:
    static constexpr int SelectionAmount = 3;
    using Choices = std::vector<BuildingPlacementInfo>;

    BuildingRandomizer(BuildingSettings& settings, const CityMetaSettings& meta, CityState& state)
        : settings(settings), meta(meta), state(state) {}

    // The offer that waits for its answer; else a new one.
    Choices GetCurrentChoices();                    // for a won level
    Choices GetTutorialChoices();                   // for the first lesson
    Choices GetChoicesForBuilding(int buildingID);  // of that one alone

    const BuildingDefinition* GetSpecialBuilding(const SpecialBuilding& special) const;  // none: there is none
    Choices GetBuildingInfosByChance(int amount);                                        // isn't remembered
    std::optional<RewardDefinition> GetBuildingPlacementReward(const BuildingDefinition* definition) const;

private:
    using Definitions = std::vector<const BuildingDefinition*>;

    const Choices* StoredChoices() const;
    Choices Store(const Definitions& definitions);
    Choices GetBuildingPlacementInfos(const Definitions& definitions) const;
    Definitions GetBuildingDefinitionsByChance(int amount);
    std::vector<std::pair<EBuildingType, int>> GetBuildingAmountsByChance(int buildings) const;
    const BuildingDefinition* GetRandom1x1Building() const;
    void RemoveLastInState(Definitions& candidates) const;

    BuildingSettings& settings;
    const CityMetaSettings& meta;
    CityState& state;
};
