/*
 * Registers AnimableBlurBackground as a component; its behaviour is in the header.
 */
#include "ui/screens/backgrounds/AnimableBlurBackground.h"

REGISTER_COMPONENT(AnimableBlurBackground);
