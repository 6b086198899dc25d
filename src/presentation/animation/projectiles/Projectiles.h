#pragma once
#include "presentation/animation/flights/TransformAnimationData.h"
#include "presentation/animation/projectiles/BezierFlight.h"

// Flies through the world in a bow that is never twice the same.
class Projectile : public BezierFlight {
public:
    void GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish, float time = 0);

    FIELDS_OF(BezierFlight, _movementCurve)

private:
    AnimationCurve _movementCurve = Ease::InOutQuad;
};

// Flies within a part of the interface in a wide bow to either side: what is left of a won level, to the score.
class BezierPathProjectile : public BezierFlight {
public:
    // The destination is within the parent.
    void GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish, float time = 0);

    FIELDS_OF(BezierFlight, fx)

private:
    Link<ParticleSystem> fx;
};

// Flies through the world in a bow to either side: sparks to the score, boosters to their slots.
class SimplifiedBezierPathProjectile : public BezierFlight {
public:
    void GoToDestination(const Vec3& destination, Call arriveCallback, float timeOverride = 0);

    FIELDS_OF(BezierFlight, fx, _randomAmplitude, _amplitude, _randomAmplitudeValues)

private:
    Link<ParticleSystem> fx;
    bool _randomAmplitude = false;
    float _amplitude = 0.3f;  // of the bow, in shares of the way
    Vec2 _randomAmplitudeValues{0.2f, 0.5f};
};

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
