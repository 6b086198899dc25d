#include "debug/gallery/RewardsSample.h"

#include "economy/chests/ChestRewardsReciever.h"
#include "economy/rewards/flights/ResourceUi.h"
#include "engine/ui/graphics/Picture.h"

REGISTER_COMPONENT(RewardsSample);

void RewardsSample::Update() {
    constexpr double kPeriod = 2.5;
    if (Clock::Now() < _due) return;
    _due = Clock::Now() + kPeriod;

    ChestRewardsReciever::ChestRewardsRecieverList announced;
    for (const auto& icon : _icons) {
        announced.RewardList.push_back({ERewardType::BoosterHammer, *icon, {}});
        ResourceUi& resource = Instantiate(*_resource, &Owner());
        resource.Owner().SetActive(true);
        resource.SpawnResource(*icon->sprite, *_counter, 0, 1, 1, {});
    }
    ChestRewardsReciever::OnRewardsReceiver().Emit(announced);
}
