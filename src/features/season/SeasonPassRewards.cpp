#include "features/season/SeasonPassRewards.h"

#include "economy/chests/ChestType.h"
#include "economy/rewards/RewardDefinition.h"
#include "features/season/SeasonPassConfigNRewards.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"

const RewardDefinition* RewardsNChest::Building() const {
    const auto building = std::ranges::find(rewards, ERewardType::SpecialBuilding, &RewardDefinition::Type);
    return building == rewards.end() ? nullptr : &*building;
}

SeasonPassRewards::SeasonPassRewards(SeasonPassSystem& system, SeasonPassConfigNRewards& config)
    : _seasonPassSystem(system), _seasonPassConfigNRewards(config) {}
SeasonPassRewards::~SeasonPassRewards() = default;

void SeasonPassRewards::Clear() {
    _rewardsNotClaimed.clear();
    _milestonesNotClaimed.clear();
    _rewardsNChestsNotClaimed.clear();
    _specialRewardsNotClaimed.clear();
}

// The tier whose number is the count is the last one reached.
void SeasonPassRewards::Fill(bool free) {
    const SeasonPassData& data = _seasonPassSystem.Data();
    const int reached = std::min(data.RewardsMilestoneCount(), _seasonPassConfigNRewards.GetRewardsAmount() - 1);
    for (int i = 0; i <= reached; ++i) {
        if (data.IsClaimedMilestoneReward(i, !free)) continue;
        _rewardsNChestsNotClaimed.push_back(
            {i, SeasonPassConfigNRewards::GetRewardDefs(_seasonPassConfigNRewards.GetMilestoneRewards(i, free)),
             _seasonPassConfigNRewards.GetChestType(i, free), free});
    }
}

void SeasonPassRewards::FillRewardLists() {
    std::vector<RewardsNChest> chests;
    for (auto entry = _rewardsNChestsNotClaimed.rbegin(); entry != _rewardsNChestsNotClaimed.rend(); ++entry) {
        if (entry->chestType != ChestType::None) {
            chests.insert(chests.begin(), std::move(*entry));
        } else if (entry->Building()) {
            _specialRewardsNotClaimed.push_back(std::move(*entry));
        } else {
            _milestonesNotClaimed.push_back({entry->milestoneId, entry->isFree});
            std::ranges::copy_if(
                entry->rewards, std::back_inserter(_rewardsNotClaimed),
                [](const RewardDefinition& reward) { return reward.Type != ERewardType::SeasonPassClaimed; });
        }
    }
    _rewardsNChestsNotClaimed = std::move(chests);
    SimplifyRewardsNotClaimed();
}

void SeasonPassRewards::SimplifyRewardsNotClaimed() {
    std::vector<RewardDefinition> sums;
    for (const RewardDefinition& reward : _rewardsNotClaimed) {
        const auto same = std::ranges::find(sums, reward.Type, &RewardDefinition::Type);
        if (same == sums.end())
            sums.push_back(reward);
        else
            same->Amount += reward.Amount;
    }
    _rewardsNotClaimed = std::move(sums);
}

void SeasonPassRewards::Claim(int milestoneId, bool free) {
    _seasonPassSystem.Data().ClaimMilestoneReward(milestoneId, !free, _seasonPassConfigNRewards.GetRewardsAmount());
}

void SeasonPassRewards::ClaimMilestoneRewards() {
    for (const SeasonPassMilestone& milestone : _milestonesNotClaimed) Claim(milestone.milestoneId, milestone.free);
    _milestonesNotClaimed.clear();
}

const RewardsNChest* SeasonPassRewards::GetNextChest() const {
    return _rewardsNChestsNotClaimed.empty() ? nullptr : &_rewardsNChestsNotClaimed.front();
}

void SeasonPassRewards::ClaimChest() {
    if (_rewardsNChestsNotClaimed.empty()) return;
    Claim(_rewardsNChestsNotClaimed.front().milestoneId, _rewardsNChestsNotClaimed.front().isFree);
    _rewardsNChestsNotClaimed.erase(_rewardsNChestsNotClaimed.begin());
}

std::optional<RewardsNChest> SeasonPassRewards::ClaimNextSpecialReward() {
    if (_specialRewardsNotClaimed.empty()) return std::nullopt;
    RewardsNChest building = std::move(_specialRewardsNotClaimed.front());
    _specialRewardsNotClaimed.erase(_specialRewardsNotClaimed.begin());
    Claim(building.milestoneId, building.isFree);
    return building;
}
