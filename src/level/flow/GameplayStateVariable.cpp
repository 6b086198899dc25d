#include "level/flow/GameplayStateVariable.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(GameplayStateVariable);
