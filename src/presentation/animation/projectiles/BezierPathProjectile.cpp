/*
 * Starts a flight within a new parent whose control point lies to a random side, half the length
 * of the way out.
 */
#include "presentation/animation/projectiles/BezierPathProjectile.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(BezierPathProjectile);

void BezierPathProjectile::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                           float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, true);
    const Vec3 start = Owner().LocalPosition(), way = destination - start;
    const Vec3 aside(-way.y, way.x, 0);
    const float side = Random::Value() < 0.5f ? 0.5f : -0.5f;
    // For a way of (6, 8) the bow is (-4, 3) or (4, -3). Without a way in x and y it stays zero,
    // as there is nothing to normalize.
    const Vec3 bow = aside == Vec3(0) ? aside : glm::normalize(aside) * (glm::length(way) * side);
    Fly({.start = start, .control = start + way * 0.5f + bow, .end = destination, .isLocal = true, .fx = fx.Get()},
        std::move(onFeebackFinish));
}
