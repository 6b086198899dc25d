#include "core/remote_config/records/Gameplay.h"

#include "core/remote_config/RecordClass.h"

namespace Tamber::Data::Remote::Config::Model {
REGISTER_RECORD(RCM_BoostersTutorials);
REGISTER_RECORD(RCM_GameplayTutorials);
REGISTER_RECORD(RCM_ClearScore);
REGISTER_RECORD(RCM_LevelTweaks);
REGISTER_RECORD(RCM_SpeedUp);
}  // namespace Tamber::Data::Remote::Config::Model
