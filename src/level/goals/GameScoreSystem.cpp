#include "level/goals/GameScoreSystem.h"

REGISTER_COMPONENT(GameScoreSystem);
