#pragma once
#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Moves something of the interface by its anchors, to places given in its plane.
class MBTweenRectTransformPosition : public MBTweenBase {
public:
    Vec2 startPosition{0}, endPosition{0};
    Link<RectTransform> target;

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
