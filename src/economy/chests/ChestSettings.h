#pragma once
#include <string_view>
#include <vector>

#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"

class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_ChestReward;
class RCM_RewardWeight;
}  // namespace Tamber::Data::Remote::Config::Model

// What one kind of chest holds: the first ones that a player opens are fixed, each later one is rolled within a budget,
// whose rest is paid in coins.
class ChestSettings {
public:
    using ChestType = ::ChestType;
    using Candidates = std::vector<const Tamber::Data::Remote::Config::Model::RCM_RewardWeight*>;

    ChestSettings(const RemoteSettingsSystem& remoteSettings, std::string_view chestName);
    explicit ChestSettings(const Tamber::Data::Remote::Config::Model::RCM_ChestReward& remoteChestReward)
        : _remoteChestReward(&remoteChestReward) {}

    // The number is that of the chests of this kind that were opened before; the level is the player's.
    std::vector<RewardDefinition> GetRandomRewards(int chestNumber, int level) const;

    static bool CheckCostConsistency(const Candidates& candidates);  // without costs no budget is ever used up

private:
    int DrawBudget(int chestNumber) const;
    static int FillBudget(int budget, const Candidates& candidates, std::vector<RewardDefinition>& rewards);
    static const Tamber::Data::Remote::Config::Model::RCM_RewardWeight& GetRandomItem(const Candidates& candidates);
    void PayRest(int rest, std::vector<RewardDefinition>& rewards) const;

    const Tamber::Data::Remote::Config::Model::RCM_ChestReward* _remoteChestReward;
};
