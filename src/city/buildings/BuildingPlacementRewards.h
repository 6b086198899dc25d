#pragma once
#include <optional>
#include <string>
#include <vector>

#include "city/buildings/BuildingDefinition.h"
#include "economy/rewards/RewardDefinition.h"

class BoosterInventory;
class PlayerData;

// One thing that placing a building may give.
class BuildingPlacementReward {
public:
    enum class EType { Coins, Boosters, UpBoosters };  // the last are endless for a while

    BuildingPlacementReward() = default;
    // As the configuration names them; throws when the amounts aren't numbers.
    BuildingPlacementReward(const std::string& type, const std::string& min, const std::string& max);

    // Drawn anew each time; of no type when the player can't be given any.
    RewardDefinition GetReward(const BoosterInventory& boosterInventory) const;

    FIELDS(_type, _amount)

private:
    ERewardType DrawType(const BoosterInventory& boosterInventory) const;

    EType _type = EType::Coins;
    Vec2Int _amount{0};  // the least, and one more than the most
};
ENUM_NAMES(BuildingPlacementReward::EType, Coins, Boosters, UpBoosters)

// What the buildings give that aren't plain houses or parks.
class BuildingPlacementRewards {
public:
    using Rewards = std::vector<BuildingPlacementReward>;

    void SetRewards(Rewards defaultRewards, Rewards specialRewards, Rewards premiumRewards);
    void SetPlayer();  // keeps the rewards as they were authored
    std::optional<RewardDefinition> GetReward(EBuildingType type) const;

    FIELDS(_defaultRewards, _specialRewards, _premiumRewards)

private:
    std::optional<RewardDefinition> DrawFrom(Rewards rewards) const;

    Rewards _defaultRewards, _specialRewards, _premiumRewards;
    const PlayerData* _playerData = nullptr;  // whose boosters can be given
};
