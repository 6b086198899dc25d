#include "core/remote_config/records/Challenges.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_ChallengeDef);
REGISTER_RECORD(RCM_Challenges);
REGISTER_RECORD(RCM_QuestsInfo);
REGISTER_RECORD(RCM_QuestsFinalReward);
REGISTER_RECORD(RCM_Quests);
REGISTER_RECORD(RCM_QuestsLocalNotifications);
REGISTER_RECORD(RCM_DuelsRewards);
REGISTER_RECORD(RCM_DuelsEvents);
REGISTER_RECORD(RCM_Duels);
REGISTER_RECORD(RCM_DuelsDifficulty);
REGISTER_RECORD(RCM_DuelsLocalNotifications);
}  // namespace Tamber::Data::Remote::Config::Model
