/*
 * Registers the RotationHelper component, whose own methods are all defined inline.
 */
#include "presentation/animation/RotationHelper.h"

REGISTER_COMPONENT(RotationHelper);
