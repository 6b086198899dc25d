#include "city/buildings/BuildingDefinition.h"

REGISTER_ASSET(BuildingDefinition);
