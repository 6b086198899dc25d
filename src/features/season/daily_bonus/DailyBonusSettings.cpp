#include "features/season/daily_bonus/DailyBonusSettings.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Events.h"
#include "core/remote_config/records/Rewards.h"
#include "engine/base/Random.h"

using Tamber::Data::Remote::Config::Model::RCM_DailyBonus;

namespace {
constexpr int kLists = 3;
}

void DailyBonusSettings::Init(const RemoteSettingsSystem& remoteSettings) {
    _rcmDailyBonusSettings = remoteSettings.GetConfigModel<RCM_DailyBonus>();
    if (!_rcmDailyBonusSettings || RewardsDaysCount() == 0)
        throw std::runtime_error("the daily bonus isn't configured");
}

int DailyBonusSettings::RewardsDaysCount() const { return int(_rcmDailyBonusSettings->RewardsFirst().size()); }
int DailyBonusSettings::NotificationLocalTimeHoursMin() const {
    return _rcmDailyBonusSettings->NotificationLocalTimeHoursMin();
}
int DailyBonusSettings::NotificationLocalTimeHoursMax() const {
    return _rcmDailyBonusSettings->NotificationLocalTimeHoursMax();
}

int DailyBonusSettings::GetRandomRewardListIndex() { return Random::Range(0, kLists); }

const DailyBonusSettings::RewardList& DailyBonusSettings::GetRandomRewardList(int index) const {
    if (index == 1) return _rcmDailyBonusSettings->RewardsSecond();
    if (index == 2) return _rcmDailyBonusSettings->RewardsThird();
    return _rcmDailyBonusSettings->RewardsFirst();
}

// A list that is too short leaves the day to the first one.
DailyBonusDayNRewards DailyBonusSettings::GetDailyReward(int day, int listIndex) const {
    const auto place = std::size_t((std::max(day, 1) - 1) % RewardsDaysCount());
    const RewardList* list = &GetRandomRewardList(day <= RewardsDaysCount() ? 0 : listIndex);
    if (place >= list->size()) list = &GetRandomRewardList(0);
    return {RewardDefinition::CreateRewards((*list)[place]->PredefinedRewards()), day};
}
