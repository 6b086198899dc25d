/*
 * Moves an object between two world positions and tells listeners of each step.
 */
#include "presentation/tweens/places/MBTweenPositionGlobal.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenPositionGlobal);

void MBTweenPositionGlobal::Awake() {
    // MoveTo sets no target and relies on this: the tween sits on the object that is to move.
    if (!target) target = Owner();
    MBTweenBase::Awake();
}

void MBTweenPositionGlobal::UpdateTweenWithFactor(float factor) {
    if (!target) return;
    target->SetPosition(LerpUnclamped(startPosition, endPosition, factor));
    // Read back after the move, so listeners get the object's actual position.
    OnUpdateValue.Emit(target->Position());
}

MBTweenPositionGlobal& MBTweenPositionGlobal::MoveTo(SceneObject& obj, const Vec3& targetPos, float duration) {
    auto& tween = TweenOn<MBTweenPositionGlobal>(obj);
    tween.ForgetArrivalEvents();
    tween.startPosition = obj.Position();
    tween.endPosition = targetPos;
    // The delay already set on the tween is kept.
    tween.SetEndState(tween.delay, duration);
    return tween;
}

}  // namespace MBTweens
