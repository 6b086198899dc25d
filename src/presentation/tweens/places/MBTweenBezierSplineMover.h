#pragma once
#include "presentation/tweens/MBTweenBase.h"

class BezierSpline;

namespace MBTweens {

enum class FollowVector { FollowForward, FollowBackward, FollowLeft, FollowRight, FollowUp, FollowDown };

// Takes an object along a curve of a spline, or from one of its points to another at an even speed.
class MBTweenBezierSplineMover : public MBTweenBase {
public:
    int CurveIndex() const { return curveIndex; }
    BezierSpline* Spline() const { return spline.Get(); }
    FollowVector TweenFollowVector() const { return followVector; }

    void MoveBetweenSplines(int firstIndex, int secondIndex, float speed, std::function<void()> OnFinishedAction = {});

    FIELDS_OF(MBTweenBase, spline, target, curveIndex, applyDirection, followVector, followDamping)

protected:
    void UpdateTweenWithFactor(float factor) override;

private:
    void Follow(SceneObject& moved, const Vec3& direction, float weight) const;
    void WalkCurve(int index, bool forward, float speed);

    Link<BezierSpline> spline;
    Link<SceneObject> target;  // itself if none is set
    int curveIndex = 0;
    bool applyDirection = false;  // one of its sides looks along the way
    FollowVector followVector = FollowVector::FollowForward;
    float followDamping = 1;
    EasingMethod initialEasingMethod = EasingMethod::None;
};

}  // namespace MBTweens
ENUM_NAMES(MBTweens::FollowVector, FollowForward, FollowBackward, FollowLeft, FollowRight, FollowUp, FollowDown)
