/*
 * Registers the bounce dust component, whose behaviour is inline in its header.
 */
#include "presentation/effects/BallBounceFX.h"

REGISTER_COMPONENT(BallBounceFX);
