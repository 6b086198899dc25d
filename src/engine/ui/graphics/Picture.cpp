/*
 * Draws a sprite with the painter, and asks for the sprite's own size. Both go through Shown, so
 * an override changes what is drawn and the wanted size alike.
 */
#include "engine/ui/graphics/Picture.h"

#include "engine/render/Material.h"

REGISTER_COMPONENT(Picture);

Vec2 Picture::PreferredSize() const {
    const Sprite* shown = Shown();
    // Without a sprite there is no wish: layouts take negative sizes as none.
    return shown ? shown->Size() : Vec2(-1);
}

void Picture::Draw(const Mat4& place, const Rect& rect, const Color& tint) {
    Painter::Draw(place, Painter::Picture{.sprite = Shown(),
                                          .rect = rect,
                                          .color = color * tint,
                                          .fill = fill,
                                          .fillAmount = fillAmount,
                                          .keepsAspect = keepsAspect,
                                          .grey = grey,
                                          .material = material.Get()});
}
