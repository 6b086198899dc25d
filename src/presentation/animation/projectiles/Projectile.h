#pragma once
#include "presentation/animation/projectiles/BezierFlight.h"

// Flies through the world in a bow that is never twice the same.
class Projectile : public BezierFlight {
public:
    void GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish, float time = 0);

    FIELDS_OF(BezierFlight, _movementCurve)

private:
    AnimationCurve _movementCurve = Ease::InOutQuad;
};
