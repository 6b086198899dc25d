/*
 * Registers the following component, whose whole behaviour stands in its header.
 */
#include "presentation/camera/helpers/CameraTransposer.h"

REGISTER_COMPONENT(CameraTransposer);
