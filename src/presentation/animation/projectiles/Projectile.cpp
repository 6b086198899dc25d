/*
 * Starts a flight in world space, with a control point picked at random so that the bows differ.
 */
#include "presentation/animation/projectiles/Projectile.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(Projectile);

void Projectile::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                 float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, false);
    const Vec3 start = Owner().Position(), way = destination - start;
    const float side = Random::Range(-1.f, 1.f) < 0 ? -0.5f : 0.5f;
    // A way of (10, 0) puts it 3 to 7 along and 5 to either side.
    const Vec3 control = start + way * Random::Range(0.3f, 0.7f) + Vec3(way.y, -way.x, 0) * side;
    Fly({.start = start, .control = control, .end = destination, .curve = &_movementCurve}, std::move(onFeebackFinish));
}
