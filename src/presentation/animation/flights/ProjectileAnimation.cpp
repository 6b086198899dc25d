/*
 * Works out the shared pose of a flight at a given proportion from its curves and sets it on the
 * objects.
 */
#include "presentation/animation/flights/ProjectileAnimation.h"

#include "presentation/animation/flights/TransformAnimationData.h"

ProjectileAnimation::ProjectileAnimation(const ProjectileAnimationData& data, const FlyToTargetParameters& parameters)
    : _projectileData(&data), _flyToTargetParams(parameters) {
    // The height comes from the curve, and the given z is dropped.
    _flyToTargetParams.endPoint.z = data.DestinationZ().Evaluate(1);
}

float ProjectileAnimation::UpdatePosition(float proportion, SceneObject& target, SceneObject& rotationTarget) const {
    const FlyToTargetParameters& way = _flyToTargetParams;
    // With InOutQuad, a proportion of 0.25 gives 0.125 of the way.
    const float moved = _projectileData->MovementCurve().Evaluate(proportion);
    Vec3 position = Lerp(way.startPoint, way.endPoint, moved);
    // Read by the way gone, not by the time, so the height follows the easing.
    position.z = _projectileData->DestinationZ().Evaluate(moved);
    target.SetLocalPosition(position);
    target.SetLocalScale(way.startScale * _projectileData->ScaleCurve().Evaluate(proportion));
    rotationTarget.SetLocalRotation(
        Slerp(way.startRotation, way.endRotation, _projectileData->RotationCurve().Evaluate(proportion)));
    return moved;
}
