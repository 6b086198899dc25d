#include "shooter/death_zone/TriggerCollidersActions.h"

REGISTER_COMPONENT(TriggerCollidersActions);
