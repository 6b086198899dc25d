/*
 * Blends three pairs of sizes on a layout element, each apart from the others. A change started
 * from code takes its starting values from the element itself.
 */
#include "presentation/tweens/looks/MBTweenLayoutElement.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenLayoutElement);

void MBTweenLayoutElement::UpdateTweenWithFactor(float factor) {
    if (!target) target = Owner().GetComponent<LayoutElement>();
    const auto blend = [factor](Vec2& value, const Vec2& start, const Vec2& end) {
        // A pair with nearly equal ends is skipped, so the element keeps its own value there. If
        // only x differs, y is written as well.
        if (!Approximately(start.x, end.x) || !Approximately(start.y, end.y)) value = Lerp(start, end, factor);
    };
    blend(target->flexible, startFlexible, endFlexible);
    blend(target->preferred, startPrefrred, endPrefrred);
    blend(target->least, startMin, endMin);
}

MBTweenLayoutElement& MBTweenLayoutElement::ChangeLayoutTo(LayoutElement& target, const Vec2& flex,
                                                           const Vec2& preffered, const Vec2& min, float duration) {
    auto& tween = TweenOn<MBTweenLayoutElement>(target.Owner());
    // Reading the current values means that a size asked for unchanged drops out of the blend.
    tween.startFlexible = target.flexible;
    tween.endFlexible = flex;
    tween.startPrefrred = target.preferred;
    tween.endPrefrred = preffered;
    tween.startMin = target.least;
    tween.endMin = min;
    tween.SetEndState(0, duration);
    return tween;
}

}  // namespace MBTweens
