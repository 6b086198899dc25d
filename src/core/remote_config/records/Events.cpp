#include "core/remote_config/records/Events.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_AchievementOffer);
REGISTER_RECORD(RCM_BalloonReward);
REGISTER_RECORD(RCM_BonusFruitLevels);
REGISTER_RECORD(RCM_CatchTheThief);
REGISTER_RECORD(RCM_DailyBonus);
REGISTER_RECORD(RCM_IdleRewardSettings);
REGISTER_RECORD(RCM_PetsSettings);
REGISTER_RECORD(RCM_PiggyBank);
REGISTER_RECORD(RCM_RestingBonus);
}  // namespace Tamber::Data::Remote::Config::Model
