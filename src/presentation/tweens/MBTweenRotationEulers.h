#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Turns its object by angles in degrees, so that turns of more than half a circle stay whole.
class MBTweenRotationEulers : public MBTweenBase {
public:
    Vec3 startRotation{0}, endRotation{0};

    FIELDS_OF(MBTweenBase, startRotation, endRotation)

protected:
    void UpdateTweenWithFactor(float factor) override {
        Owner().SetLocalRotation(Euler(startRotation + (endRotation - startRotation) * factor));
    }
};

}  // namespace MBTweens
