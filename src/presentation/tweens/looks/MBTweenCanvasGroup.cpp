/*
 * Measures how far a fade has come by the target's alpha: from 0 to 0.8, an alpha of 0.2 gives
 * 0.25.
 */
#include "presentation/tweens/looks/MBTweenCanvasGroup.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenCanvasGroup);

float MBTweenCanvasGroup::GetFactor(bool startFactor) const {
    // Equal ends would divide by zero below.
    if (!smooth || startAlpha == endAlpha) return MBTweenBase::GetFactor(startFactor);
    return std::abs(startAlpha - target->alpha) / std::abs(endAlpha - startAlpha);
}

}  // namespace MBTweens
