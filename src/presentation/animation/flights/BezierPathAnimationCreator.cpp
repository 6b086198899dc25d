/*
 * Builds a one-curve path from the target's position to the destination, bowed sideways by two
 * handles, and returns the tween that moves the target along it.
 */
#include "presentation/animation/flights/BezierPathAnimationCreator.h"

#include "engine/assets/Assets.h"
#include "engine/base/Random.h"

REGISTER_ASSET(BezierPathAnimationCreator);

Tween BezierPathAnimationCreator::StartBezierPathAnimation(SceneObject& target, const Vec3& destination) const {
    const Vec3 start = target.Position(), way = destination - start;
    // A quarter turn of the way in the xy plane: (4, 0, 0) becomes (0, 4, 0), then (0, 1, 0).
    Vec3 normal(-way.y, way.x, way.z);
    if (normal != Vec3(0)) normal = glm::normalize(normal);
    if (randomizeNormal && Random::Value() <= 0.5f) normal = -normal;

    Vec3 control1 = Lerp(start, destination, middlePointRelativePosition1) + normal * curvature1;
    Vec3 control2 = Lerp(start, destination, middlePointRelativePosition2) + normal * curvature2;
    if (!keepOriginalZ) control1.z = control2.z = zOffset;
    return Tween::MoveAlong(target, BezierPath(start, {{destination, control1, control2}}, subdivisions),
                            _animationTime)
        .With(_animationCurve);
}
