/*
 * Registers the tween that fades a canvas group as a component.
 */
#include "presentation/tweens/MBTweenCanvasGroup.h"

namespace MBTweens {
REGISTER_COMPONENT(MBTweenCanvasGroup);
}
