/*
 * Registers TextStyle as a kind of asset, found by name.
 */
#include "engine/render/TextStyle.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(TextStyle);
