#pragma once
#include "engine/render/Drawable.h"
#include "engine/render/Sprite.h"

// Shows a picture in the world. With a material it takes that one's inputs: greys, flashes, tints.
class SpriteRenderer : public Drawable {
public:
    Color color;
    Vec2 size{0};               // in units; 0 is the picture's own
    std::optional<Vec2> pivot;  // the point of it that stands at the object, like its foot; none is the picture's own
    bool isTiled = false;       // over its size the picture repeats instead of being stretched
    bool isMirrored = false;

    Sprite* GetSprite() const { return _sprite.Get(); }
    void SetSprite(Sprite* sprite) { _sprite = sprite; }

    Vec2 DrawnSize() const;
    Bounds WorldBounds() const override;
    void Draw(const View& view) override;

    FIELDS_OF(Drawable, (_sprite, "sprite"), color, size, pivot, isTiled, isMirrored)

protected:
    Rect DrawnRect() const;  // around its object

private:
    void DrawTiles(const Mat4& place, const Rect& rect) const;

    Link<Sprite> _sprite;
};
