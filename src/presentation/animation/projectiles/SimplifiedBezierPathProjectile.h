#pragma once
#include "presentation/animation/projectiles/BezierFlight.h"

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
