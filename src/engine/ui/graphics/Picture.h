#pragma once
#include "engine/render/Painter.h"
#include "engine/ui/graphics/Graphic.h"

// A sprite in the interface; without one, a plain rectangle.
class Picture final : public Graphic {
public:
    Link<Sprite> sprite;
    Link<Sprite> overrideSprite;  // shown instead, as long as there is one
    Painter::Fill fill = Painter::Fill::None;
    float fillAmount = 1;
    bool keepsAspect = true;
    float grey = 0;  // 1 takes all colour out
    Link<Material> material;

    Sprite* Shown() const { return overrideSprite ? overrideSprite.Get() : sprite.Get(); }

    Vec2 PreferredSize() const override;
    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;

    FIELDS_OF(Graphic, sprite, overrideSprite, fill, fillAmount, keepsAspect, grey, material)
};
ENUM_NAMES(Painter::Fill, None, Horizontal, Vertical, Radial)
