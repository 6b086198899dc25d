#include "economy/rewards/IconRewardsData.h"

#include "economy/rewards/RewardDefinition.h"
#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"

REGISTER_ASSET(IconRewardsData);

bool IconRewardData::IsInfinite() const { return RewardDefinition::IsInfiniteReward(_type); }

const IconRewardData* IconRewardsData::GetIconRewardByType(ERewardType type) const {
    const auto found = std::ranges::find(_iconRewards, type, &IconRewardData::Type);
    return found == _iconRewards.end() ? nullptr : &*found;
}

Sprite* IconRewardsData::GetIconByType(ERewardType type) const {
    const IconRewardData* reward = GetIconRewardByType(type);
    return reward ? reward->Icon() : nullptr;
}
