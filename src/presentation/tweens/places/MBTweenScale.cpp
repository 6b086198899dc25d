#include "presentation/tweens/places/MBTweenScale.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenScale);

float MBTweenScale::GetFactor(bool startFactor) const {
    const float way = glm::distance(endScale, startScale);
    if (!smooth || way == 0) return MBTweenBase::GetFactor(startFactor);
    return glm::distance(startScale, Scale()) / way;
}

MBTweenScale& MBTweenScale::ScaleTo(SceneObject& target, const Vec3& scale, float duration) {
    return ScaleTo(target, scale, duration, 0);
}

MBTweenScale& MBTweenScale::ScaleTo(SceneObject& target, const Vec3& scale, float duration, float delay) {
    auto& tween = TweenOn<MBTweenScale>(target);
    tween.ForgetArrivalEvents();
    tween.startScale = target.LocalScale();
    tween.endScale = scale;
    tween.delay = delay;
    tween.SetEndState(delay, duration);
    return tween;
}

}  // namespace MBTweens
