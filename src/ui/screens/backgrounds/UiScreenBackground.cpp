/*
 * Registers UiScreenBackground as a component; its behaviour is in the header.
 */
#include "ui/screens/backgrounds/UiScreenBackground.h"

REGISTER_COMPONENT(UiScreenBackground);
