/*
 * Hands a box's look to the Painter, tinted by its surroundings: first the lip, if there is one,
 * then the box over it.
 */
#include "engine/ui/graphics/Box.h"

#include "engine/render/Painter.h"

REGISTER_COMPONENT(Box);

Rect Box::Hides(const Rect& rect, const Color& tint) const {
    return Painter::Box{.rect = rect, .radius = radius, .top = top * color * tint, .bottom = bottom * color * tint}
        .Hides();
}

void Box::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    const Color shade = color * tint;
    Painter::Box box{.rect = rect,
                     .radius = glm::min(radius, Vec4(std::min(rect.width, rect.height) / 2)),
                     .shadowColor = shadowColor * shade,
                     .shadowOffset = shadowOffset,
                     .shadowSoftness = shadowSoftness};
    Painter::Box lip = box;
    box.top = top * shade;
    box.bottom = bottom * shade;
    if (lipHeight > 0) {
        // The lip is the same shape moved down, copied before border and rim are set, so it has
        // neither.
        lip.rect.y -= lipHeight;
        lip.top = lip.bottom = lipColor * shade;
        Painter::Draw(place, lip);
        // The lip has already cast the shadow; a second one would fall on the lip.
        box.shadowColor.a = 0;
    }
    box.borderColor = borderColor * shade;
    box.borderWidth = borderWidth;
    box.rimColor = rimColor * shade;
    box.rimWidth = rimWidth;
    Painter::Draw(place, box);
}
