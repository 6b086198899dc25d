/*
 * Registers the component that resets its object's rotation every frame.
 */
#include "presentation/effects/objects/AntiRotator.h"

REGISTER_COMPONENT(AntiRotator);
