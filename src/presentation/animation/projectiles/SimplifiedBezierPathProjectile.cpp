/*
 * Sends an object to a point along a curve whose control point lies beside the middle of the way,
 * on a random side.
 */
#include "presentation/animation/projectiles/SimplifiedBezierPathProjectile.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(SimplifiedBezierPathProjectile);

void SimplifiedBezierPathProjectile::GoToDestination(const Vec3& destination, Call arriveCallback, float timeOverride) {
    ChangeTime(timeOverride);
    const Vec3 start = Owner().Position();
    const Vec3 way(destination.x - start.x, destination.y - start.y, 0);
    const float side = Random::Value() < 0.5f ? 1.f : -1.f;
    const float amplitude =
        _randomAmplitude ? Random::Range(_randomAmplitudeValues.x, _randomAmplitudeValues.y) : _amplitude;
    // A way of (0, 10) with side 1 and amplitude 0.3 puts the control at start + (-3, 5).
    Fly({.start = start,
         .control = start + way * 0.5f + Vec3(-way.y, way.x, 0) * (side * amplitude),
         .end = destination,
         .fx = fx.Get()},
        std::move(arriveCallback));
}
