/*
 * Picks a sprite for a picture by the factor of the tween.
 */
#pragma once
#include "engine/render/Sprite.h"
#include "engine/ui/graphics/Picture.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Shows one picture after the other.
class MBTweenSpriteAnimation : public MBTweenBase {
public:
    Link<Picture> targetImage;
    // They share the factor evenly: of four, the third shows from 0.5 up to 0.75.
    std::vector<Link<Sprite>> sprites;

    FIELDS_OF(MBTweenBase, targetImage, sprites)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
