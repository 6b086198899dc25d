#pragma once
#include <string>
#include <vector>

#include "core/time/DateTime.h"

class SeasonPassSystem;
enum class ChestType;
struct RewardDefinition;
namespace Tamber::Data::Remote::Config::Model {
class RCM_SeasonPass;
class RCM_SeasonPassReward;
class RCM_SeasonPassRewards;
}  // namespace Tamber::Data::Remote::Config::Model

// Chooses the season that runs: one whose dates have come, else the next of those that take turns. And knows what its
// tiers give.
class SeasonPassConfigNRewards {
public:
    using RCM_SeasonPass = Tamber::Data::Remote::Config::Model::RCM_SeasonPass;
    using RCM_SeasonPassReward = Tamber::Data::Remote::Config::Model::RCM_SeasonPassReward;
    using RCM_SeasonPassRewards = Tamber::Data::Remote::Config::Model::RCM_SeasonPassRewards;
    using Seasons = std::vector<const RCM_SeasonPass*>;
    using Rewards = std::vector<const RCM_SeasonPassReward*>;

    SeasonPassConfigNRewards(SeasonPassSystem& system, const Seasons& all, const Seasons& loop);

    // --- which season
    void UpdateSeasonPass();   // the player's own, or his first
    void SetNextSeasonPass();  // another one begins
    void OnSeasonPassEnd();    // tells what comes next
    const RCM_SeasonPass* GetSeasonPassWitTimePeriod(int& index) const;
    const RCM_SeasonPass* GetSeasonPassLooped(int index) const;
    const RCM_SeasonPass* GetCurrentSeasonPass(int index) const;
    static bool IsWithin(const DateTime& now, std::string_view start, std::string_view end);  // "MM-dd", every year

    // --- it. Texts are empty without one.
    const RCM_SeasonPass* Settings() const { return _settings; }
    int DaysActive() const;
    const std::string& GraphicStyle() const;
    const std::string& SeasonPassId() const;
    const std::string& EventName() const;  // a term

    // --- its tiers
    int GetRewardsAmount() const { return int(AllRewards().size()); }
    const std::vector<const RCM_SeasonPassRewards*>& AllRewards() const;
    const Rewards& GetMilestoneRewards(int index, bool free) const;  // none for a tier that doesn't exist
    const Rewards& GetCurrentMilestoneRewards(bool free) const;
    ChestType GetChestType(int index, bool free) const;
    static std::vector<RewardDefinition> GetRewardDefs(const Rewards& rewards);  // drawn anew each time

    // --- the bar
    int GetStarsToFinishCurrentBar() const;  // -1 when the bank is open
    void SetRewards();

private:
    const RCM_SeasonPass* FindByName(const std::string& eventName) const;
    const RCM_SeasonPassRewards* Tier(int index) const;
    DateTime Today() const;

    SeasonPassSystem& _seasonPassSystem;
    const RCM_SeasonPass* _settings = nullptr;
    const Seasons &_seasonPassAllList, &_seasonPassLoopList;
};
