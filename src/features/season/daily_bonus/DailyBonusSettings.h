#pragma once
#include "features/season/daily_bonus/DailyBonusData.h"

class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_DailyBonus;
class RCM_PredefinedRewards;
}  // namespace Tamber::Data::Remote::Config::Model

// What each day gives. The first days have a list of their own; after them each round of days follows one of three.
class DailyBonusSettings {
public:
    void Init(const RemoteSettingsSystem& remoteSettings);  // throws when it isn't configured
    const Tamber::Data::Remote::Config::Model::RCM_DailyBonus& GetRemoteDailyBonus() const {
        return *_rcmDailyBonusSettings;
    }

    int RewardsDaysCount() const;  // of a round
    bool IsFirstOfRound(int day) const { return (day - 1) % RewardsDaysCount() == 0; }
    DailyBonusDayNRewards GetDailyReward(int day, int listIndex) const;
    static int GetRandomRewardListIndex();

    int NotificationLocalTimeHoursMin() const;
    int NotificationLocalTimeHoursMax() const;

private:
    using RewardList = std::vector<const Tamber::Data::Remote::Config::Model::RCM_PredefinedRewards*>;
    const RewardList& GetRandomRewardList(int index) const;

    const Tamber::Data::Remote::Config::Model::RCM_DailyBonus* _rcmDailyBonusSettings = nullptr;
};
