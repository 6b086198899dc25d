/*
 * Blends the anchored position of a RectTransform, taking the owner's if no target is set.
 */
#include "presentation/tweens/places/MBTweenRectTransformPosition.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenRectTransformPosition);

void MBTweenRectTransformPosition::UpdateTweenWithFactor(float factor) {
    if (!target) target = RectTransform::Of(Owner());
    // Unclamped, so a factor above 1 overshoots the end.
    target->anchoredPosition = LerpUnclamped(startPosition, endPosition, factor);
}

}  // namespace MBTweens
