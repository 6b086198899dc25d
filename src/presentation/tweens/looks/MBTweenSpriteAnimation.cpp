#include "presentation/tweens/looks/MBTweenSpriteAnimation.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenSpriteAnimation);

// At its very end it is back at the first one.
void MBTweenSpriteAnimation::UpdateTweenWithFactor(float factor) {
    if (sprites.empty()) return;
    const auto index = std::size_t(std::max(0.f, factor * float(sprites.size())));
    targetImage->sprite = sprites[index < sprites.size() ? index : 0];
}

}  // namespace MBTweens
