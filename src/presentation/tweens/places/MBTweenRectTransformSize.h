/*
 * Holds the two sizes for a tween that resizes a RectTransform.
 */
#pragma once
#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Resizes something of the interface.
class MBTweenRectTransformSize : public MBTweenBase {
public:
    // Values for sizeDelta, which is relative to the anchors and equals the size only when these
    // coincide.
    Vec2 startSize{0}, endSize{0};
    Link<RectTransform> target;

    FIELDS_OF(MBTweenBase, startSize, endSize, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
