#pragma once
#include <string_view>
#include <vector>

class SeasonPassData;
enum class ChestType;
enum class ERewardType : int;
namespace Tamber::Data::Remote::Config::Model {
class RCM_DisabledSeasonPassRewards;
class RCM_SeasonPassReward;
}  // namespace Tamber::Data::Remote::Config::Model

// The bars that a player fills before his first season. After the last one the first comes again.
class PreSeasonPassRewards {
public:
    using RCM_DisabledSeasonPassRewards = Tamber::Data::Remote::Config::Model::RCM_DisabledSeasonPassRewards;
    using RCM_SeasonPassReward = Tamber::Data::Remote::Config::Model::RCM_SeasonPassReward;
    using Bars = std::vector<const RCM_DisabledSeasonPassRewards*>;

    PreSeasonPassRewards(SeasonPassData& data, const Bars& bars);

    void SetRewards();  // the bar that the player has reached
    int GetStarsToFinishCurrentBar() const;
    const std::vector<const RCM_SeasonPassReward*>& CurrentRewards() const;
    ChestType GetChestType() const;

    // The first bar that gives this, and the last of all if none does. A building has an id.
    int GetMilestoneByRewardType(ERewardType rewardType, std::string_view id) const;

private:
    SeasonPassData& _data;
    const Bars& _preseasonPassRewards;
    const RCM_DisabledSeasonPassRewards* _settings = nullptr;
};
