#include "core/remote_config/records/SeasonPass.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_SeasonPassReward);
REGISTER_RECORD(RCM_SeasonPassRewards);
REGISTER_RECORD(RCM_SeasonPass);
REGISTER_RECORD(RCM_DisabledSeasonPassRewards);
REGISTER_RECORD(RCM_SeasonPassConfig);
REGISTER_RECORD(RCM_SeasonPassLocalNotifications);
}  // namespace Tamber::Data::Remote::Config::Model
