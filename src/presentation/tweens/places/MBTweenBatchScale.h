#pragma once
#include "presentation/tweens/places/MBTweenScale.h"

namespace MBTweens {

// Scales several objects as one.
class MBTweenBatchScale : public MBTweenScale {
public:
    std::vector<Link<SceneObject>> otherTarget;

    void SetScale(const Vec3& scale) override;

    FIELDS_OF(MBTweenScale, otherTarget)
};

}  // namespace MBTweens
