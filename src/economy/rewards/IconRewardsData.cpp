#include "economy/rewards/IconRewardsData.h"

#include "economy/rewards/RewardDefinition.h"
#include "engine/assets/Template.h"
#include "engine/render/Sprite.h"
#include "engine/ui/graphics/Picture.h"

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

void IconRewardsData::ShowOn(Picture& picture, ERewardType type) const {
    picture.sprite = GetIconByType(type);
    if (SceneObject* sign = picture.Owner().Find("Endless")) sign->SetActive(RewardDefinition::IsInfiniteReward(type));
}
