#pragma once
#include "engine/ui/RectTransform.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Moves something of the interface by its anchors.
class MBTweenUIPosition : public MBTweenBase {
public:
    Vec3 startPosition{0}, endPosition{0};
    Link<RectTransform> target;

    static MBTweenUIPosition& MoveTo(RectTransform& obj, const Vec3& targetPos, float duration);

    FIELDS_OF(MBTweenBase, startPosition, endPosition, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
