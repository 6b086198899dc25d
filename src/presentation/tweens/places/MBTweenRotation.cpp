#include "presentation/tweens/places/MBTweenRotation.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenRotation);

// Past its ends it goes on turning: the two are blended, not the angles.
void MBTweenRotation::UpdateTweenWithFactor(float factor) {
    const Quat start = Euler(startRotation), end = Euler(endRotation);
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

}  // namespace MBTweens
