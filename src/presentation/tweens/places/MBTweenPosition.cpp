/*
 * Moves an object either by its local position or, if it has a RectTransform, by its anchored
 * position. The choice is made once, by the first lookup or by the call that starts the move, and
 * both reading and writing then follow it. A smooth tween takes its progress from where the object
 * is now.
 */
#include "presentation/tweens/places/MBTweenPosition.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenPosition);

void MBTweenPosition::Awake() {
    FindTarget();
    MBTweenBase::Awake();
}

void MBTweenPosition::FindTarget() {
    // The flag is raised at the first call, so later ones neither search again nor undo a choice
    // made by MoveTo or MoveToUI.
    if (std::exchange(_knowsTarget, true)) return;
    if (!target) target = Owner();
    anchorTarget = target->GetComponent<RectTransform>();
    useAnchorTarget = bool(anchorTarget);
}

Vec3 MBTweenPosition::Current() const {
    return useAnchorTarget ? Vec3(anchorTarget->anchoredPosition, 0) : target->LocalPosition();
}

float MBTweenPosition::GetFactor(bool startFactor) const {
    const float way = glm::distance(endPosition, startPosition);
    // Without a target there is no place to measure from, and equal ends would divide by zero.
    if (!smooth || !target || way == 0) return MBTweenBase::GetFactor(startFactor);
    // From 0 to 10 along one axis, an object at 4 gives 0.4. Being a distance, it is never
    // negative, even for an object behind the start.
    return glm::distance(startPosition, Current()) / way;
}

void MBTweenPosition::UpdateTweenWithFactor(float factor) {
    // Covers an update that comes before Awake.
    FindTarget();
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
    // Keeps to the local position even if the object has a RectTransform; raising the flag stops
    // the lookup from changing that.
    tween.useAnchorTarget = false;
    tween._knowsTarget = true;
    tween.SetEndState(delay, duration);
    return tween;
}

MBTweenPosition& MBTweenPosition::MoveToUI(RectTransform& tr, const Vec3& targetPos, float duration, float delay) {
    auto& tween = TweenOn<MBTweenPosition>(tr.Owner());
    tween.ForgetArrivalEvents();
    tween.endPosition = targetPos;
    // Anchored positions have no depth, so z starts at 0 and is dropped again on writing.
    tween.startPosition = Vec3(tr.anchoredPosition, 0);
    tween.target = tr.Owner();
    tween.anchorTarget = tr;
    tween.useAnchorTarget = true;
    tween._knowsTarget = true;
    tween.SetEndState(delay, duration);
    return tween;
}

}  // namespace MBTweens
