/*
 * Applies the factor worked out by MBTweenBase to the position, rotation, scale or size of scene
 * objects and rectangles. The static methods fetch the tween of an object or add one, set its goal
 * and play it forwards; apart from the one for Bezier curves, they take the present state as the
 * start. The spline mover can also chain passes, going from curve to curve by way of
 * OnCompleteAction.
 */
#include "presentation/tweens/PlaceTweens.h"

#include <glm/gtx/quaternion.hpp>

#include "presentation/animation/curves/Bezier.h"
#include "presentation/animation/curves/BezierSpline.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenScale);

float MBTweenScale::GetFactor(bool startFactor) const {
    // A smooth tween starts at the share of the way already covered: from (1,1,1) to (3,1,1), a
    // scale of (2,1,1) gives 0.5. Equal ends leave nothing to divide by, so the base decides.
    const float way = glm::distance(endScale, startScale);
    if (!smooth || way == 0) return MBTweenBase::GetFactor(startFactor);
    return glm::distance(startScale, Scale()) / way;
}

MBTweenScale& MBTweenScale::ScaleTo(SceneObject& target, const Vec3& scale, float duration) {
    return ScaleTo(target, scale, duration, 0);
}

MBTweenScale& MBTweenScale::ScaleTo(SceneObject& target, const Vec3& scale, float duration, float delay) {
    auto& tween = TweenOn<MBTweenScale>(target);
    // The tween may be left from an earlier call, whose listeners must not hear this arrival.
    // Callers subscribe on the returned tween.
    tween.ForgetArrivalEvents();
    tween.startScale = target.LocalScale();
    tween.endScale = scale;
    // Kept on the tween as well, since a looping one takes its delay from here for later passes.
    tween.delay = delay;
    tween.SetEndState(delay, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenBatchScale);

void MBTweenBatchScale::SetScale(const Vec3& scale) {
    MBTweenScale::SetScale(scale);
    // The other targets get the very same scale, not one relative to their own.
    for (const auto& other : otherTarget) other->SetLocalScale(scale);
}

REGISTER_COMPONENT(MBTweenBezierCurve);

void MBTweenBezierCurve::UpdateTweenWithFactor(float factor) {
    const auto& p = bezierPoints;
    SceneObject& moved = target ? *target : Owner();
    // Four points make a cubic curve and three a quadratic one. With another count nothing moves,
    // and the warning comes with each write.
    if (p.size() == 4)
        moved.SetPosition(Bezier::GetPoint(p[0], p[1], p[2], p[3], factor));
    else if (p.size() == 3)
        moved.SetPosition(Bezier::GetPoint(p[0], p[1], p[2], factor));
    else
        Log::Warning("MBTweenBezierCurve: bezier points count should be 3 or 4!");
}

void MBTweenBezierCurve::Move(SceneObject& t, std::vector<Vec3> p, float d) {
    auto& tween = TweenOn<MBTweenBezierCurve>(t);
    tween.bezierPoints = std::move(p);
    tween.target = t;
    // The delay already on the tween applies, which is 0 for one just added.
    tween.SetEndState(tween.delay, d);
}

REGISTER_COMPONENT(MBTweenBezierSplineMover);

void MBTweenBezierSplineMover::UpdateTweenWithFactor(float factor) {
    // Without a spline there is nothing to follow, so it halts.
    if (!spline) return SetEnabled(false);
    SceneObject& moved = target ? *target : Owner();
    moved.SetPosition(spline->GetPointForCurveAtIndex(factor, curveIndex));
    constexpr float kNearlyThere = 0.95f;
    if (applyDirection)
        Follow(moved, spline->GetDirectionForCurveAtIndex(factor, curveIndex),
               factor < kNearlyThere ? followDamping : 1);
}

void MBTweenBezierSplineMover::Follow(SceneObject& moved, const Vec3& direction, float weight) const {
    // followVector is the index into this list, so the order must stay in step with its values,
    // which must lie from 0 to 5.
    constexpr std::array<Vec3, 6> kSides{Vec3(0, 0, 1), {0, 0, -1}, {-1, 0, 0}, {1, 0, 0}, {0, 1, 0}, {0, -1, 0}};
    const Vec3 now = moved.Rotation() * kSides[std::size_t(followVector)];
    const Vec3 wanted = Lerp(now, direction, weight);
    // The turn is applied on top of the present rotation. Opposite directions blended half and
    // half cancel out to zero, which cannot be normalized, so the object then keeps its rotation.
    if (glm::length(wanted) > 0) moved.SetRotation(glm::rotation(now, glm::normalize(wanted)) * moved.Rotation());
}

// Walks one curve for each pass and calls itself on arrival with the next index. From 1 to 3 it
// takes curves 1 and 2 forwards; from 3 to 1 it takes curves 2 and 1 backwards. Equal indices end
// the walk at once.
void MBTweenBezierSplineMover::MoveBetweenSplines(int firstIndex, int secondIndex, float speed,
                                                  std::function<void()> OnFinishedAction) {
    // Easing would slow the movement at every joint, so it is put aside for the walk. Later steps
    // find None here and leave the saved method alone.
    if (easingMethod != EasingMethod::None) initialEasingMethod = std::exchange(easingMethod, EasingMethod::None);
    if (firstIndex == secondIndex) {
        // Cleared, and the easing restored, before the final action is called, so that the action
        // can start another walk without having it undone.
        OnCompleteAction = nullptr;
        easingMethod = std::exchange(initialEasingMethod, EasingMethod::None);
        if (OnFinishedAction) OnFinishedAction();
        return;
    }
    const int direction = firstIndex < secondIndex ? 1 : -1;
    // The arguments are captured by value because they must outlast this call. OnFinishedAction
    // marks the end of the whole walk, whereas the arrival events of the base can come after each
    // curve.
    OnCompleteAction = [this, next = firstIndex + direction, secondIndex, speed, OnFinishedAction] {
        MoveBetweenSplines(next, secondIndex, speed, OnFinishedAction);
    };
    // Curve n joins points n and n + 1, so going back from 3 means walking curve 2 from its end.
    WalkCurve(direction > 0 ? firstIndex : firstIndex - 1, direction > 0, speed);
}

void MBTweenBezierSplineMover::WalkCurve(int index, bool forward, float speed) {
    curveIndex = index;
    const auto& p = spline->GetCurve(index);
    // The duration follows from the length to keep the speed alike on short and long curves:
    // length 6 at speed 2 takes 3, before durationScale. The speed must be above zero.
    const float length = Bezier::GetBezierLength(p[0], p[1], p[2], p[3], Bezier::LENGTH_CALCULATION_EPSILON);
    if (forward)
        SetEndState(0, length / speed);
    else
        SetBeginState(0, length / speed);
}

REGISTER_COMPONENT(MBTweenPosition);

void MBTweenPosition::Awake() {
    FindTarget();
    MBTweenBase::Awake();
}

void MBTweenPosition::FindTarget() {
    // Done once only. MoveTo and MoveToUI set the flag themselves, so their choice between
    // anchored and local position is not overruled here.
    if (std::exchange(_knowsTarget, true)) return;
    if (!target) target = Owner();
    anchorTarget = target->GetComponent<RectTransform>();
    useAnchorTarget = bool(anchorTarget);
}

Vec3 MBTweenPosition::Current() const {
    // An anchored position has no depth, so its z counts as 0 when the way is measured.
    return useAnchorTarget ? Vec3(anchorTarget->anchoredPosition, 0) : target->LocalPosition();
}

float MBTweenPosition::GetFactor(bool startFactor) const {
    const float way = glm::distance(endPosition, startPosition);
    // Before the target is found there is no position to measure, so the base decides then too.
    if (!smooth || !target || way == 0) return MBTweenBase::GetFactor(startFactor);
    return glm::distance(startPosition, Current()) / way;
}

void MBTweenPosition::UpdateTweenWithFactor(float factor) {
    // Looked up here as well, since a tween can be put into a state before it has awoken.
    FindTarget();
    // Not clamped, so that an easing that overshoots carries the object past its goal and back.
    const Vec3 position = LerpUnclamped(startPosition, endPosition, factor);
    if (useAnchorTarget)
        anchorTarget->anchoredPosition = Vec2(position);
    else
        target->SetLocalPosition(position);
}

MBTweenPosition& MBTweenPosition::MoveTo(SceneObject& obj, const Vec3& targetPos, float duration, float delay) {
    auto& tween = TweenOn<MBTweenPosition>(obj);
    tween.ForgetArrivalEvents();
    tween.endPosition = targetPos;
    tween.startPosition = obj.LocalPosition();
    tween.target = obj;
    // The start was read as a local position, so the move must stay local even if the object has a
    // RectTransform.
    tween.useAnchorTarget = false;
    tween._knowsTarget = true;
    tween.SetEndState(delay, duration);
    return tween;
}

MBTweenPosition& MBTweenPosition::MoveToUI(RectTransform& tr, const Vec3& targetPos, float duration, float delay) {
    auto& tween = TweenOn<MBTweenPosition>(tr.Owner());
    tween.ForgetArrivalEvents();
    tween.endPosition = targetPos;
    tween.startPosition = Vec3(tr.anchoredPosition, 0);
    tween.target = tr.Owner();
    tween.anchorTarget = tr;
    // Start and goal are anchored positions here, so the writes must go to the anchor.
    tween.useAnchorTarget = true;
    tween._knowsTarget = true;
    tween.SetEndState(delay, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenPositionGlobal);

void MBTweenPositionGlobal::Awake() {
    // MoveTo sets no target itself and relies on this for a tween it has just added.
    if (!target) target = Owner();
    MBTweenBase::Awake();
}

void MBTweenPositionGlobal::UpdateTweenWithFactor(float factor) {
    if (!target) return;
    target->SetPosition(LerpUnclamped(startPosition, endPosition, factor));
    // Listeners get the position read back from the object after the move.
    OnUpdateValue.Emit(target->Position());
}

MBTweenPositionGlobal& MBTweenPositionGlobal::MoveTo(SceneObject& obj, const Vec3& targetPos, float duration) {
    auto& tween = TweenOn<MBTweenPositionGlobal>(obj);
    tween.ForgetArrivalEvents();
    tween.startPosition = obj.Position();
    tween.endPosition = targetPos;
    tween.SetEndState(tween.delay, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenRectTransformPosition);

void MBTweenRectTransformPosition::UpdateTweenWithFactor(float factor) {
    // Found at the first write and kept for the later ones.
    if (!target) target = RectTransform::Of(Owner());
    target->anchoredPosition = LerpUnclamped(startPosition, endPosition, factor);
}

REGISTER_COMPONENT(MBTweenRectTransformSize);

void MBTweenRectTransformSize::UpdateTweenWithFactor(float factor) {
    if (!target) target = RectTransform::Of(Owner());
    target->sizeDelta = Lerp(startSize, endSize, factor);
}

REGISTER_COMPONENT(MBTweenRotation);

// Past its ends it goes on turning: the two are blended, not the angles.
void MBTweenRotation::UpdateTweenWithFactor(float factor) {
    const Quat start = Euler(startRotation), end = Euler(endRotation);
    // A quaternion and its negative are the same rotation, so the sign is flipped to go the
    // shorter way: from 0 to 270 degrees about one axis it turns back by 90. The blend is shorter
    // than a unit quaternion and has to be normalized.
    const Quat blend = glm::normalize(start * (1 - factor) + (glm::dot(start, end) < 0 ? -end : end) * factor);
    (target ? *target : Owner()).SetLocalRotation(blend);
}

MBTweenRotation& MBTweenRotation::RotateTo(SceneObject& target, const Vec3& rotation, float duration) {
    auto& tween = TweenOn<MBTweenRotation>(target);
    tween.startRotation = EulerAngles(target.LocalRotation());
    tween.endRotation = rotation;
    tween.SetEndState(0, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenRotationEulers);

void MBTweenRotationEulers::UpdateTweenWithFactor(float factor) {
    // The angles themselves are blended, so 0 to 720 degrees makes two full turns and stands at
    // 360 halfway.
    const Vec3 degrees = LerpUnclamped(startRotation, endRotation, factor);
    (target ? *target : Owner()).SetLocalRotation(Euler(degrees));
}

MBTweenRotationEulers& MBTweenRotationEulers::RotateTo(SceneObject& target, const Vec3& rotation, float duration) {
    auto& tween = TweenOn<MBTweenRotationEulers>(target);
    tween.startRotation = EulerAngles(target.LocalRotation());
    tween.endRotation = rotation;
    tween.SetEndState(0, duration);
    return tween;
}

REGISTER_COMPONENT(MBTweenUIPosition);

void MBTweenUIPosition::UpdateTweenWithFactor(float factor) {
    if (!target) target = RectTransform::Of(Owner());
    // The z of start and goal is dropped, as an anchored position has two axes.
    target->anchoredPosition = Vec2(LerpUnclamped(startPosition, endPosition, factor));
}

MBTweenUIPosition& MBTweenUIPosition::MoveTo(RectTransform& obj, const Vec3& targetPos, float duration) {
    auto& tween = TweenOn<MBTweenUIPosition>(obj.Owner());
    tween.ForgetArrivalEvents();
    // Read before SetEndState, so that the pass leaves from where the rectangle is now.
    tween.startPosition = Vec3(obj.anchoredPosition, 0);
    tween.endPosition = targetPos;
    tween.SetEndState(tween.delay, duration);
    return tween;
}

}  // namespace MBTweens
