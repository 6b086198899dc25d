/*
 * Blends the angles themselves and makes a rotation of them at each step, so whole turns count.
 */
#include "presentation/tweens/places/MBTweenRotationEulers.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenRotationEulers);

void MBTweenRotationEulers::UpdateTweenWithFactor(float factor) {
    // From 0 to 720 degrees, a factor of 0.25 gives 180 and 0.5 a full turn.
    const Vec3 degrees = LerpUnclamped(startRotation, endRotation, factor);
    (target ? *target : Owner()).SetLocalRotation(Euler(degrees));
}

MBTweenRotationEulers& MBTweenRotationEulers::RotateTo(SceneObject& target, const Vec3& rotation, float duration) {
    auto& tween = TweenOn<MBTweenRotationEulers>(target);
    // A rotation keeps no count of turns, so the start has none either; the end is used as given.
    tween.startRotation = EulerAngles(target.LocalRotation());
    tween.endRotation = rotation;
    tween.SetEndState(0, duration);
    return tween;
}

}  // namespace MBTweens
