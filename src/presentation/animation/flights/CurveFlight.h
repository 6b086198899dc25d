/*
 * Declares a common base for timed flights and two kinds that differ in how they draw a frame. The
 * base keeps the clock, the callback and the objects, and calls ShowFrame with the proportion
 * gone. Authored data is partly held by reference, so it has to outlive the flight.
 */
#pragma once
#include "presentation/animation/flights/ITransformAnimation.h"
#include "presentation/animation/flights/ProjectileAnimation.h"

class BezierTransformAnimationData;
class KeyframeTransformAnimationData;

// What all flights along authored curves have in common: their time, and their one arrival.
class CurveFlight : public ITransformAnimation {
public:
    void Init(SceneObject& target, SceneObject& rotationTarget, const Vec3& destination, float extraTime,
              std::function<void()> endAnimationCallback) override;
    void Update() override;
    // Also true before Init, when both times are zero.
    bool IsFinished() const override { return _elapsedTime >= _duration; }

protected:
    explicit CurveFlight(const ProjectileAnimationData& data) : _projectileData(data) {}
    // Needs both objects present, as they are followed without a test.
    virtual void ShowFrame(float proportion) = 0;

    const ProjectileAnimationData& _projectileData;
    // Has no curves to read until Init fills it.
    ProjectileAnimation _projectileAnimation;
    Ref<SceneObject> _target, _rotationTarget;

private:
    std::function<void()> _animationCallback;
    float _duration = 0, _elapsedTime = 0;
};

// A flight that swings out downwards first.
class BezierTransformAnimation final : public CurveFlight {
public:
    explicit BezierTransformAnimation(const BezierTransformAnimationData& data);
    void Init(SceneObject& target, SceneObject& rotationTarget, const Vec3& destination, float extraTime,
              std::function<void()> endAnimationCallback) override;

private:
    void ShowFrame(float proportion) override;

    // x and y bound how far below the start the control point lies.
    Vec2 _bezierDownRandomRangeValues;
    Vec3 _bezierPoint{0};
};

// A straight flight that spins on its way.
class KeyFrameYRotationAnimation final : public CurveFlight {
public:
    explicit KeyFrameYRotationAnimation(const KeyframeTransformAnimationData& data);

private:
    void ShowFrame(float proportion) override;

    const KeyframeTransformAnimationData& _keyframeData;
};
