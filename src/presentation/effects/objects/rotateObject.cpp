/*
 * Registers a component that turns its owner by fixed angles at each Update.
 */
#include "presentation/effects/objects/rotateObject.h"

REGISTER_COMPONENT(rotateObject);
