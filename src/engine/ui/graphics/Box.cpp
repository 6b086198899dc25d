#include "engine/ui/graphics/Box.h"

#include "engine/render/Painter.h"

REGISTER_COMPONENT(Box);

void Box::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    const Color shade = color * tint;
    Painter::Box box{.rect = rect,
                     .radius = glm::min(radius, Vec4(std::min(rect.width, rect.height) / 2)),
                     .shadowColor = shadowColor * shade,
                     .shadowOffset = shadowOffset,
                     .shadowSoftness = shadowSoftness};
    if (lipHeight > 0) {
        box.rect.y -= lipHeight;
        box.top = box.bottom = lipColor * shade;
        Painter::Draw(place, box);
        box.rect = rect;
        box.shadowColor.a = 0;
    }
    box.top = top * shade;
    box.bottom = bottom * shade;
    box.borderColor = borderColor * shade;
    box.borderWidth = borderWidth;
    box.rimColor = rimColor * shade;
    box.rimWidth = rimWidth;
    Painter::Draw(place, box);
}
