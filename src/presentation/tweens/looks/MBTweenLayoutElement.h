/*
 * Holds the ends of a blend over the flexible, preferred and least size of a layout element.
 */
#pragma once
#include "engine/ui/layout/LayoutElement.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Changes the room that something asks of its group.
class MBTweenLayoutElement : public MBTweenBase {
public:
    // Each pair starts out equal, and equal pairs are not applied, so only the sizes that are to
    // change need setting.
    Vec2 startFlexible{0}, endFlexible{0}, startPrefrred{0}, endPrefrred{0}, startMin{0}, endMin{0};
    Link<LayoutElement> target;

    static MBTweenLayoutElement& ChangeLayoutTo(LayoutElement& target, const Vec2& flex, const Vec2& preffered,
                                                const Vec2& min, float duration);

    FIELDS_OF(MBTweenBase, startFlexible, endFlexible, startPrefrred, endPrefrred, startMin, endMin, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
