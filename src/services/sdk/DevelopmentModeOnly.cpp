/*
 * Registers the component that switches off its object outside debug builds.
 */
#include "services/sdk/DevelopmentModeOnly.h"

REGISTER_COMPONENT(DevelopmentModeOnly);
