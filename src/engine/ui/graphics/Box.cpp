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
    if (frameWidth > 0) box.unseen = rect.Inset(frameWidth);
    Painter::Box lip = box;
    box.top = top * shade;
    box.bottom = bottom * shade;
    if (lipHeight > 0) {
        lip.rect.y -= lipHeight;
        lip.top = lip.bottom = lipColor * shade;
        if (frameWidth <= 0) lip.unseen = box.Hides();
        Painter::Draw(place, lip);
        box.shadowColor.a = 0;
    }
    box.borderColor = borderColor * shade;
    box.borderWidth = borderWidth;
    box.rimColor = rimColor * shade;
    box.rimWidth = rimWidth;
    Painter::Draw(place, box);
}
