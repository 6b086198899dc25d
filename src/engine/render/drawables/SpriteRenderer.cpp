/*
 * Draws a sprite as one quad or as a grid of tiles, both laid out in the rectangle that DrawnRect
 * makes from size and pivot.
 */
#include "engine/render/drawables/SpriteRenderer.h"

#include "engine/render/Painter.h"

REGISTER_COMPONENT(SpriteRenderer);

Vec2 SpriteRenderer::DrawnSize() const {
    if (size != Vec2(0) || !_sprite) return size;
    return _sprite->Size() / _sprite->PixelsPerUnit();
}

Rect SpriteRenderer::DrawnRect() const {
    const Vec2 drawn = DrawnSize(), held = pivot.value_or(_sprite ? _sprite->Pivot() : Vec2(0.5f));
    // The pivot is a share of the size: 2 by 4 units held at (0.5, 0) reach from -1 to 1 across
    // and from 0 to 4 upwards.
    return {-drawn.x * held.x, -drawn.y * held.y, drawn.x, drawn.y};
}

Bounds SpriteRenderer::WorldBounds() const {
    const Rect rect = DrawnRect();
    return Bounds{Vec3(rect.Center(), 0), Vec3(rect.Size() / 2.f, 0)}.Transformed(Owner().LocalToWorld());
}

void SpriteRenderer::Draw(const View&) {
    if (!_sprite) return;
    // Mirroring turns the picture about the object's own origin, so the pivot stays where it is.
    const Mat4 place = Owner().LocalToWorld() * Placement(Vec3(0), kNoRotation, Vec3(isMirrored ? -1 : 1, 1, 1));
    if (isTiled) return DrawTiles(place, DrawnRect());
    Painter::Draw(place, {.sprite = _sprite.Get(),
                          .rect = DrawnRect(),
                          .color = color,
                          .material = _material.Get(),
                          .properties = &_properties});
}

// Upwards and to the right; the last ones are cut.
void SpriteRenderer::DrawTiles(const Mat4& place, const Rect& rect) const {
    const Vec2 tile = _sprite->Size() / _sprite->PixelsPerUnit();
    // A tile without extent would keep the loops from ever ending; an area of more than 10000
    // tiles isn't drawn at all.
    if (tile.x <= 0 || tile.y <= 0 || rect.width * rect.height > tile.x * tile.y * 10000) return;
    for (float y = 0; y < rect.height; y += tile.y)
        for (float x = 0; x < rect.width; x += tile.x) {
            // With 2.5 units to fill and tiles of 1, the third has 0.5 left and shows half of
            // itself.
            const Vec2 shown = glm::min(Vec2(1), (rect.Size() - Vec2(x, y)) / tile);
            Painter::Draw(place, {.sprite = _sprite.Get(),
                                  .rect = {rect.x + x, rect.y + y, tile.x, tile.y},
                                  .color = color,
                                  .shown = shown});
        }
}
