/*
 * Registers both concrete kinds of flight data as assets.
 */
#include "presentation/animation/flights/TransformAnimationData.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(BezierTransformAnimationData);
REGISTER_ASSET(KeyframeTransformAnimationData);
