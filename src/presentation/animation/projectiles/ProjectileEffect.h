#pragma once
#include "presentation/animation/projectiles/BezierFlight.h"

// Flies within a part of the interface in a far bow to one side: power from the board into the orb.
class ProjectileEffect : public BezierFlight {
public:
    // The destination is within the parent.
    void GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish, float time = 0);

    FIELDS_OF(BezierFlight, _movementCurve)

private:
    static constexpr float kFarthestBow = 875;

    AnimationCurve _movementCurve = Ease::InOutQuad;
};
