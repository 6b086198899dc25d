#pragma once
#include <optional>
#include <vector>

class SeasonPassConfigNRewards;
class SeasonPassSystem;
enum class ChestType;
struct RewardDefinition;

// What a tier gives on one track, and nobody has claimed.
struct RewardsNChest {
    int milestoneId = 0;
    std::vector<RewardDefinition> rewards;
    ChestType chestType{};
    bool isFree = true;

    const RewardDefinition* Building() const;  // none if it gives none
};

// Collects what the player has reached but not claimed when a season ends, and hands it out: first what lies open,
// summed up by kind, then the chests, then the buildings.
class SeasonPassRewards {
public:
    SeasonPassRewards(SeasonPassSystem& system, SeasonPassConfigNRewards& config);
    ~SeasonPassRewards();

    // --- collecting
    void Clear();
    void FillFreeRewardList() { Fill(true); }
    void FillPremiumRewardList() { Fill(false); }
    void FillRewardLists();  // sorts them

    // --- handing out
    const std::vector<RewardDefinition>& RewardsNotClaimed() const { return _rewardsNotClaimed; }
    void ClaimMilestoneRewards();  // those that lay open
    const RewardsNChest* GetNextChest() const;
    void ClaimChest();  // the next one
    std::optional<RewardsNChest> ClaimNextSpecialReward();
    const std::vector<RewardsNChest>& SpecialRewardsNotClaimed() const { return _specialRewardsNotClaimed; }

private:
    struct SeasonPassMilestone {
        int milestoneId;
        bool free;
    };

    void Fill(bool free);
    void SimplifyRewardsNotClaimed();
    void Claim(int milestoneId, bool free);

    SeasonPassSystem& _seasonPassSystem;
    SeasonPassConfigNRewards& _seasonPassConfigNRewards;
    std::vector<RewardDefinition> _rewardsNotClaimed;
    std::vector<SeasonPassMilestone> _milestonesNotClaimed;
    std::vector<RewardsNChest> _rewardsNChestsNotClaimed, _specialRewardsNotClaimed;
};
