#include "boosters/prelevel/PreLevelBoosterSettings.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(PreLevelBoosterSettings);
