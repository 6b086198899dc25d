#include "level/data/GameData.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(GameData);
