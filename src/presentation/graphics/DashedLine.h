#pragma once
#include "engine/ui/graphics/Graphic.h"

// Dashes that run down its rectangle and fade at both ends: the way of a shot.
class DashedLine final : public Graphic {
public:
    Vec2 dash{14, 30};
    float gap = 22;
    float speed = 0;                // units a second
    Color borderColor{0, 0, 0, 0};  // keeps it in sight before bright and dark alike
    float borderWidth = 0;

    void Draw(const Mat4& place, const Rect& rect, const Color& tint) override;

    FIELDS_OF(Graphic, dash, gap, speed, borderColor, borderWidth)
};
