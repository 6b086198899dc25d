#include "core/remote_config/records/Rewards.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_Reward);
REGISTER_RECORD(RCM_RewardAmountPerChest);
REGISTER_RECORD(RCM_RewardWeight);
REGISTER_RECORD(RCM_PredefinedChests);
REGISTER_RECORD(RCM_PredefinedRewards);
REGISTER_RECORD(RCM_ChestReward);
}  // namespace Tamber::Data::Remote::Config::Model
