#include "features/season/PreSeasonPassRewards.h"

#include "core/remote_config/records/SeasonPass.h"
#include "economy/rewards/RewardDefinition.h"
#include "features/season/SeasonPassData.h"

PreSeasonPassRewards::PreSeasonPassRewards(SeasonPassData& data, const Bars& bars)
    : _data(data), _preseasonPassRewards(bars) {
    SetRewards();
}

void PreSeasonPassRewards::SetRewards() {
    if (_preseasonPassRewards.empty()) return;
    const std::size_t reached = std::size_t(std::max(0, _data.RewardsMilestoneCount()));
    _settings = _preseasonPassRewards[reached % _preseasonPassRewards.size()];
    _data.SetStarsNextReward(GetStarsToFinishCurrentBar());
}

int PreSeasonPassRewards::GetStarsToFinishCurrentBar() const { return _settings ? _settings->StarsNeeded() : 0; }

const std::vector<const PreSeasonPassRewards::RCM_SeasonPassReward*>& PreSeasonPassRewards::CurrentRewards() const {
    static const std::vector<const RCM_SeasonPassReward*> none;
    return _settings ? _settings->Rewards() : none;
}

ChestType PreSeasonPassRewards::GetChestType() const {
    return RewardDefinition::GetChestTypeFromName(_settings ? _settings->FreeChestType() : "");
}

int PreSeasonPassRewards::GetMilestoneByRewardType(ERewardType rewardType, std::string_view id) const {
    const auto gives = [&](const RCM_DisabledSeasonPassRewards* bar) {
        return bar && std::ranges::any_of(bar->Rewards(), [&](const RCM_SeasonPassReward* reward) {
                   return reward && RewardDefinition::GetRewardTypeFromName(reward->Type()) == rewardType &&
                          (id.empty() || reward->SpecialId() == id);
               });
    };
    const auto found = std::ranges::find_if(_preseasonPassRewards, gives);
    return std::min(int(found - _preseasonPassRewards.begin()), int(_preseasonPassRewards.size()) - 1);
}
