/*
 * Carries an object along an authored curve and reports its arrival once. Init records the
 * starting pose, Update turns the time gone into a proportion from 0 to 1, and the subclass draws
 * it in ShowFrame. Both subclasses let ProjectileAnimation set the shared pose first and then
 * change one part of it.
 */
#include "presentation/animation/flights/CurveFlight.h"

#include "engine/base/Random.h"
#include "presentation/animation/curves/Bezier.h"
#include "presentation/animation/flights/TransformAnimationData.h"

void CurveFlight::Init(SceneObject& target, SceneObject& rotationTarget, const Vec3& destination, float extraTime,
                       std::function<void()> endAnimationCallback) {
    _target = target;
    _rotationTarget = rotationTarget;
    _animationCallback = std::move(endAnimationCallback);
    _duration = _projectileData.TimeToReachDestination() + extraTime;
    _elapsedTime = 0;
    // The start is the pose at this moment, and the rotation heads for no rotation.
    _projectileAnimation = ProjectileAnimation(
        _projectileData,
        {target.LocalPosition(), destination, rotationTarget.LocalRotation(), kNoRotation, target.LocalScale()});
}

void CurveFlight::Update() {
    _elapsedTime += Clock::Delta();
    if (_target && _rotationTarget) ShowFrame(_duration > 0 ? Clamp01(_elapsedTime / _duration) : 1);
    if (!IsFinished()) return;
    if (_target) _target->SetLocalPosition(_projectileAnimation.Parameters().endPoint);
    // Taken out before the call, so it runs once, and it runs even if the object is gone.
    if (const auto callback = std::exchange(_animationCallback, {})) callback();
}

BezierTransformAnimation::BezierTransformAnimation(const BezierTransformAnimationData& data)
    : CurveFlight(data.ProjectileAnimationData()), _bezierDownRandomRangeValues(data.BezierDownRandomRangeValues()) {}

void BezierTransformAnimation::Init(SceneObject& target, SceneObject& rotationTarget, const Vec3& destination,
                                    float extraTime, std::function<void()> endAnimationCallback) {
    CurveFlight::Init(target, rotationTarget, destination, extraTime, std::move(endAnimationCallback));
    // A start at y 5 and a range of 1 to 2 put the control point at y 3 to 4.
    _bezierPoint = target.LocalPosition() -
                   Vec3(0, Random::Range(_bezierDownRandomRangeValues.x, _bezierDownRandomRangeValues.y), 0);
    // Shows the first pose now, as a delayed flight gets no Update while it waits.
    ShowFrame(0);
}

void BezierTransformAnimation::ShowFrame(float proportion) {
    const float moved = _projectileAnimation.UpdatePosition(proportion, *_target, *_rotationTarget);
    const FlyToTargetParameters& way = _projectileAnimation.Parameters();
    _target->SetLocalPosition(Bezier::GetPoint(way.startPoint, _bezierPoint, way.endPoint, moved));
}

KeyFrameYRotationAnimation::KeyFrameYRotationAnimation(const KeyframeTransformAnimationData& data)
    : CurveFlight(data.ProjectileAnimationData()), _keyframeData(data) {}

void KeyFrameYRotationAnimation::ShowFrame(float proportion) {
    _projectileAnimation.UpdatePosition(proportion, *_target, *_rotationTarget);
    // The rotation was just set afresh, so the spin does not add up from frame to frame.
    _rotationTarget->SetLocalRotation(_rotationTarget->LocalRotation() *
                                      Euler(0, _keyframeData.KeyFrameAnimation().GetCurrentValue(proportion), 0));
}
