#include "services/game_server/NakamaServerSystem.h"

REGISTER_ASSET(NakamaServer);
REGISTER_ASSET(NakamaServerSystem);
