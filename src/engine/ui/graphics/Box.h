#pragma once
#include "engine/ui/graphics/Graphic.h"

// A drawn panel, button or pill: rounded, shaded from top to bottom, with a border, a rim of light along its upper
// edge, a lip below that makes it stand out like a key, and a soft shadow.
class Box final : public Graphic {
public:
    Vec4 radius{0};  // lower left, lower right, upper right, upper left; more than half its height makes a pill
    Color top, bottom;
    Color borderColor{0, 0, 0, 0};
    float borderWidth = 0;
    Color rimColor{1, 1, 1, 0.5f};
    float rimWidth = 0;
    Color lipColor{0, 0, 0, 1};
    float lipHeight = 0;
    Color shadowColor{0, 0, 0, 0};
    Vec2 shadowOffset{0};
    float shadowSoftness = 0;

    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;
    Rect Hides(const Rect& rect, const Color& tint) const override;

    FIELDS_OF(Graphic, radius, top, bottom, borderColor, borderWidth, rimColor, rimWidth, lipColor, lipHeight,
              shadowColor, shadowOffset, shadowSoftness)
};
