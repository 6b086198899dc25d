#pragma once
#include "presentation/animation/projectiles/BezierFlight.h"

// Flies within a part of the interface in a wide bow to either side: what is left of a won level, to the score.
class BezierPathProjectile : public BezierFlight {
public:
    // The destination is within the parent.
    void GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish, float time = 0);

    FIELDS_OF(BezierFlight, fx)

private:
    Link<ParticleSystem> fx;
};
