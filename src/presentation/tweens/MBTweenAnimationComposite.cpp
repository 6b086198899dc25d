/*
 * Registers the composite animation as a component, its methods being inline.
 */
#include "presentation/tweens/MBTweenAnimationComposite.h"

namespace MBTweens {
REGISTER_COMPONENT(MBTweenAnimationComposite);
}
