#pragma once
#include "engine/animation/Gradient.h"
#include "engine/render/Drawable.h"
#include "engine/render/Sprite.h"

// A line through points.
class LineRenderer : public Drawable {
public:
    std::vector<Vec3> points;
    bool isInWorld = true;  // else the points move with the object
    bool isClosed = false;
    float startWidth = 0.1f, endWidth = 0.1f;
    Gradient gradient;

    Sprite* GetSprite() const { return _sprite.Get(); }
    void SetSprite(Sprite* sprite) { _sprite = sprite; }

    Bounds WorldBounds() const override;
    void Draw(const View& view) override;

    FIELDS_OF(Drawable, points, isInWorld, isClosed, startWidth, endWidth, gradient, (_sprite, "sprite"))

private:
    Vec3 PointAt(std::size_t index) const;

    Link<Sprite> _sprite;  // stretched over the whole line
};
