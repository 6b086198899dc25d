/*
 * Registers the tween of Euler angles as a component.
 */
#include "presentation/tweens/MBTweenRotationEulers.h"

namespace MBTweens {
REGISTER_COMPONENT(MBTweenRotationEulers);
}
