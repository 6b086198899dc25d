/*
 * Moves an object along one curve of a spline and can turn it to face its way. A longer walk is a
 * chain: each curve is a tween of its own, and its completion starts the next until the wanted
 * point is reached.
 */
#include "presentation/tweens/places/MBTweenBezierSplineMover.h"

#include <glm/gtx/quaternion.hpp>

#include "presentation/animation/curves/Bezier.h"
#include "presentation/animation/curves/BezierSpline.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenBezierSplineMover);

void MBTweenBezierSplineMover::UpdateTweenWithFactor(float factor) {
    if (!spline) return SetEnabled(false);
    SceneObject& moved = target ? *target : Owner();
    moved.SetPosition(spline->GetPointForCurveAtIndex(factor, curveIndex));
    constexpr float kNearlyThere = 0.95f;
    // From 0.95 on the damping is dropped, so the object ends up facing fully along the curve.
    if (applyDirection)
        Follow(moved, spline->GetDirectionForCurveAtIndex(factor, curveIndex),
               factor < kNearlyThere ? followDamping : 1);
}

void MBTweenBezierSplineMover::Follow(SceneObject& moved, const Vec3& direction, float weight) const {
    // Ordered as FollowVector is, whose value is the index here.
    constexpr std::array<Vec3, 6> kSides{Vec3(0, 0, 1), {0, 0, -1}, {-1, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}};
    const Vec3 now = moved.Rotation() * kSides[std::size_t(followVector)];
    const Vec3 wanted = Lerp(now, direction, weight);
    // A zero vector cannot be normalized, so the rotation is then left alone.
    if (glm::length(wanted) > 0) moved.SetRotation(glm::rotation(now, glm::normalize(wanted)) * moved.Rotation());
}

void MBTweenBezierSplineMover::MoveBetweenSplines(int firstIndex, int secondIndex, float speed,
                                                  std::function<void()> OnFinishedAction) {
    // Easing would slow or hurry each curve by itself, so it is put aside for the walk. Later
    // steps find None here and leave the saved method as it is.
    if (easingMethod != EasingMethod::None) initialEasingMethod = std::exchange(easingMethod, EasingMethod::None);
    if (firstIndex == secondIndex) {
        OnCompleteAction = nullptr;
        // The easing is back and the chain is cut before the callback runs, so the callback may
        // start another walk.
        easingMethod = std::exchange(initialEasingMethod, EasingMethod::None);
        if (OnFinishedAction) OnFinishedAction();
        return;
    }
    const int direction = firstIndex < secondIndex ? 1 : -1;
    OnCompleteAction = [this, next = firstIndex + direction, secondIndex, speed, OnFinishedAction] {
        MoveBetweenSplines(next, secondIndex, speed, OnFinishedAction);
    };
    // Curve i joins points i and i + 1. From 1 to 3 it takes curves 1 and 2 forward; from 3 to 1,
    // curves 2 and 1 backward.
    WalkCurve(direction > 0 ? firstIndex : firstIndex - 1, direction > 0, speed);
}

void MBTweenBezierSplineMover::WalkCurve(int index, bool forward, float speed) {
    curveIndex = index;
    const auto& p = spline->GetCurve(index);
    // Time follows length, which keeps the pace alike on long and short curves: a length of 10 at
    // speed 5 takes 2.
    const float length = Bezier::GetBezierLength(p[0], p[1], p[2], p[3], Bezier::LENGTH_CALCULATION_EPSILON);
    if (forward)
        SetEndState(0, length / speed);
    else
        SetBeginState(0, length / speed);
}

}  // namespace MBTweens
