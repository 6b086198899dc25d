/*
 * Registers the data asset that holds the shared orb definition.
 */
#include "shooter/orb/OrbGameData.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(OrbGameData);
