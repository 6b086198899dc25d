/*
 * Starts four kinds of flights that differ in where they place the control point and in which
 * space they move. Each sets its time, reads its start, works out the control point and leaves the
 * rest to Fly. The ones that take a parent move under it before reading the start, because that
 * changes the position read. A time of zero or less keeps the current one.
 */
#include "presentation/animation/projectiles/Projectiles.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(Projectile);

void Projectile::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                 float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, false);
    const Vec3 start = Owner().Position(), way = destination - start;
    const float side = Random::Range(-1.f, 1.f) < 0 ? -0.5f : 0.5f;
    // The side part is half as long as the way: for (10, 0) the point lies 3 to 7 along and 5 off
    // it.
    const Vec3 control = start + way * Random::Range(0.3f, 0.7f) + Vec3(way.y, -way.x, 0) * side;
    Fly({.start = start, .control = control, .end = destination, .curve = &_movementCurve}, std::move(onFeebackFinish));
}

REGISTER_COMPONENT(BezierPathProjectile);

void BezierPathProjectile::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                           float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, true);
    const Vec3 start = Owner().LocalPosition(), way = destination - start;
    const Vec3 aside(-way.y, way.x, 0);
    const float side = Random::Value() < 0.5f ? 0.5f : -0.5f;
    // A way with no x and y has no side to swing to, and normalizing zero would give NaN.
    const Vec3 bow = aside == Vec3(0) ? aside : glm::normalize(aside) * (glm::length(way) * side);
    Fly({.start = start, .control = start + way * 0.5f + bow, .end = destination, .isLocal = true, .fx = fx.Get()},
        std::move(onFeebackFinish));
}

REGISTER_COMPONENT(SimplifiedBezierPathProjectile);

void SimplifiedBezierPathProjectile::GoToDestination(const Vec3& destination, Call arriveCallback, float timeOverride) {
    ChangeTime(timeOverride);
    const Vec3 start = Owner().Position();
    // Flat in z, so the control point keeps the start's z while the end keeps its own.
    const Vec3 way(destination.x - start.x, destination.y - start.y, 0);
    const float side = Random::Value() < 0.5f ? 1.f : -1.f;
    const float amplitude =
        _randomAmplitude ? Random::Range(_randomAmplitudeValues.x, _randomAmplitudeValues.y) : _amplitude;
    // With an amplitude of 0.3, a way of 10 sets the control point 3 to the side of its middle.
    Fly({.start = start,
         .control = start + way * 0.5f + Vec3(-way.y, way.x, 0) * (side * amplitude),
         .end = destination,
         .fx = fx.Get()},
        std::move(arriveCallback));
}

REGISTER_COMPONENT(ProjectileEffect);

void ProjectileEffect::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                       float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, true);
    const Vec3 start = Owner().LocalPosition();
    // The range is as wide as the distance across: 1000 gives -875 to 125, so the sign can vary
    // even before side flips it.
    const float bow = Random::Range(-kFarthestBow, std::abs(destination.x - start.x) - kFarthestBow);
    const float side = Random::Range(-1.f, 1.f) < 0 ? -1.f : 1.f;
    Fly({.start = start,
         .control = destination + Vec3(bow * side, 0, 0),
         .end = destination,
         .isLocal = true,
         .curve = &_movementCurve},
        std::move(onFeebackFinish));
}
