#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Turns an object from one direction to another, the short way.
class MBTweenRotation : public MBTweenBase {
public:
    Vec3 startRotation{0}, endRotation{0};  // in degrees
    Link<SceneObject> target;               // itself if none is set

    static MBTweenRotation& RotateTo(SceneObject& target, const Vec3& rotation, float duration);

    FIELDS_OF(MBTweenBase, startRotation, endRotation, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
