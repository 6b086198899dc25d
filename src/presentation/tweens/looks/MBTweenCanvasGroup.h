/*
 * Blends the alpha of one canvas group between two values, and can read its progress back from the
 * group itself.
 */
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Fades a part of the interface.
class MBTweenCanvasGroup : public MBTweenBase {
public:
    float startAlpha = 0, endAlpha = 1;
    // Nothing in this class looks for it, so it has to be set before the first update.
    Link<CanvasGroup> target;

    FIELDS_OF(MBTweenBase, startAlpha, endAlpha, target)

protected:
    float GetFactor(bool startFactor) const override;
    void UpdateTweenWithFactor(float factor) override { target->alpha = LerpUnclamped(startAlpha, endAlpha, factor); }
};

}  // namespace MBTweens
