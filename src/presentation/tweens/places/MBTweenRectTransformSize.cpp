/*
 * Blends the sizeDelta of a RectTransform, which an update takes from the owner if none is set.
 */
#include "presentation/tweens/places/MBTweenRectTransformSize.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenRectTransformSize);

void MBTweenRectTransformSize::UpdateTweenWithFactor(float factor) {
    if (!target) target = RectTransform::Of(Owner());
    target->sizeDelta = Lerp(startSize, endSize, factor);
}

}  // namespace MBTweens
