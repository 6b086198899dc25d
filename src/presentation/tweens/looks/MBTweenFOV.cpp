/*
 * Blends a camera's field of view from the value it has when the change is asked for.
 */
#include "presentation/tweens/looks/MBTweenFOV.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenFOV);

void MBTweenFOV::UpdateTweenWithFactor(float factor) {
    if (!target) target = Owner().GetComponent<Camera>();
    target->fieldOfView = Lerp(startFOV, endFOV, factor);
}

MBTweenFOV& MBTweenFOV::ChangeFOVTo(Camera& target, float fov, float duration) {
    // The tween lives on the camera's own object, where an update finds the camera if target is
    // unset.
    auto& tween = TweenOn<MBTweenFOV>(target.Owner());
    tween.startFOV = target.fieldOfView;
    tween.endFOV = fov;
    tween.SetEndState(0, duration);
    return tween;
}

}  // namespace MBTweens
