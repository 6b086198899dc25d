#pragma once
#include <optional>

#include "economy/rewards/RewardDefinition.h"

class BuildingDefinition;

// A building that may be placed, and what it brings.
class BuildingPlacementInfo {
public:
    BuildingPlacementInfo(const BuildingDefinition* definition, std::optional<RewardDefinition> reward)
        : _definition(definition), _reward(std::move(reward)) {}

    const BuildingDefinition* Definition() const { return _definition; }  // none: this catalogue doesn't know it
    const std::optional<RewardDefinition>& Reward() const { return _reward; }

private:
    const BuildingDefinition* _definition;
    std::optional<RewardDefinition> _reward;
};
