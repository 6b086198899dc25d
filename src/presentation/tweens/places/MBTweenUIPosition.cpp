#include "presentation/tweens/places/MBTweenUIPosition.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenUIPosition);

void MBTweenUIPosition::UpdateTweenWithFactor(float factor) {
    if (!target) target = RectTransform::Of(Owner());
    target->anchoredPosition = Vec2(LerpUnclamped(startPosition, endPosition, factor));
}

MBTweenUIPosition& MBTweenUIPosition::MoveTo(RectTransform& obj, const Vec3& targetPos, float duration) {
    auto& tween = TweenOn<MBTweenUIPosition>(obj.Owner());
    tween.ForgetArrivalEvents();
    tween.startPosition = Vec3(obj.anchoredPosition, 0);
    tween.endPosition = targetPos;
    tween.SetEndState(tween.delay, duration);
    return tween;
}

}  // namespace MBTweens
