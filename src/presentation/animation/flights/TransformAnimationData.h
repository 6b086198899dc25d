/*
 * Holds the authored settings that flights read while they run. Both concrete assets wrap the same
 * set of curves and add what sets them apart: a range for the bow, or a spin. Flights keep
 * references to what the getters hand out, so an asset must live as long as the flights made from
 * it.
 */
#pragma once
#include "engine/animation/AnimationCurve.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/SceneObject.h"
#include "presentation/animation/ValueAnimations.h"

// How something flies to its destination, as it is authored.
class ITransformAnimationData : public DataAsset {};

// Curves over the way, 0 to 1.
class ProjectileAnimationData {
public:
    float TimeToReachDestination() const { return _timeToReachDestination; }
    const AnimationCurve& MovementCurve() const { return _movementCurve; }
    // At 0 the starting rotation, at 1 the final one.
    const AnimationCurve& RotationCurve() const { return _rotationCurve; }
    // A factor on the starting scale, not a scale of its own.
    const AnimationCurve& ScaleCurve() const { return _scaleCurve; }
    // Read by the movement curve's result; its value at 1 replaces the destination's z.
    const AnimationCurve& DestinationZ() const { return _destinationZ; }

    FIELDS(_timeToReachDestination, _movementCurve, _rotationCurve, _scaleCurve, _destinationZ)

private:
    float _timeToReachDestination = 0.6f;
    AnimationCurve _movementCurve = Ease::InOutQuad, _rotationCurve = Ease::Linear;
    AnimationCurve _scaleCurve = AnimationCurve::Constant(1), _destinationZ;
};

// In a bow that hangs down between these two lengths.
class BezierTransformAnimationData : public ITransformAnimationData {
public:
    // The leading :: is needed, as the getter hides the type of the same name.
    const ::ProjectileAnimationData& ProjectileAnimationData() const { return _projectileAnimationData; }
    const Vec2& BezierDownRandomRangeValues() const { return _bezierDownRandomRangeValues; }

    FIELDS(_projectileAnimationData, _bezierDownRandomRangeValues)

private:
    ::ProjectileAnimationData _projectileAnimationData;
    Vec2 _bezierDownRandomRangeValues{0};
};

// Straight on, spinning about its upright axis by these degrees.
class KeyframeTransformAnimationData : public ITransformAnimationData {
public:
    const ::ProjectileAnimationData& ProjectileAnimationData() const { return _projectileAnimationData; }
    const ::KeyFrameAnimation& KeyFrameAnimation() const { return _keyframeAnimation; }

    FIELDS(_projectileAnimationData, _keyframeAnimation)

private:
    ::ProjectileAnimationData _projectileAnimationData;
    ::KeyFrameAnimation _keyframeAnimation;
};
