/*
 * Sizes its object by the largest wish among its other enabled parts. FittedSize only computes, so
 * that a layout group can ask for it too; Arrange applies it.
 */
#include "engine/ui/layout/ContentFitter.h"

REGISTER_COMPONENT(ContentFitter);

Vec2 ContentFitter::FittedSize() const {
    Vec2 wanted(-1);
    for (const Component* component : Owner().Components()) {
        const auto* part = dynamic_cast<const InterfacePart*>(component);
        if (part && part != this && part->IsEnabled()) wanted = glm::max(wanted, part->PreferredSize());
    }
    const auto fitted = [&](int axis, bool fits) {
        // 30 wanted and a padding of 10 make 40; an axis without a wish stays negative.
        return fits && wanted[axis] >= 0 ? wanted[axis] + padding[axis] : -1;
    };
    return {fitted(0, fitsWidth), fitted(1, fitsHeight)};
}

void ContentFitter::Arrange() {
    const Vec2 wanted = FittedSize(), size = Area().Size();
    Area().SetSize({wanted.x < 0 ? size.x : wanted.x, wanted.y < 0 ? size.y : wanted.y});
}
