/*
 * Starts a flight within a new parent that curves in from the side, with the control point level
 * with the destination.
 */
#include "presentation/animation/projectiles/ProjectileEffect.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(ProjectileEffect);

void ProjectileEffect::GoToDestination(const Vec3& destination, SceneObject& parentTransform, Call onFeebackFinish,
                                       float time) {
    ChangeTime(time);
    MoveUnder(parentTransform, true);
    const Vec3 start = Owner().LocalPosition();
    // For 200 across this gives -875 to -675, so the control point lies far out; side then picks
    // left or right.
    const float bow = Random::Range(-kFarthestBow, std::abs(destination.x - start.x) - kFarthestBow);
    const float side = Random::Range(-1.f, 1.f) < 0 ? -1.f : 1.f;
    Fly({.start = start,
         .control = destination + Vec3(bow * side, 0, 0),
         .end = destination,
         .isLocal = true,
         .curve = &_movementCurve},
        std::move(onFeebackFinish));
}
