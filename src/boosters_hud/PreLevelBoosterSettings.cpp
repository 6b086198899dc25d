#include "boosters_hud/PreLevelBoosterSettings.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(PreLevelBoosterSettings);
