#pragma once
#include <memory>

#include "engine/scene/DataAsset.h"

class Texture;

// A picture, or a piece of one, by its asset name. The pixels are read when it is first drawn.
class Sprite : public DataAsset {
public:
    Vec2 Size() const { return {_pixels.width, _pixels.height}; }  // in pixels
    const Rect& Pixels() const { return _pixels; }                 // within the texture, from its lower left
    const Vec4& Border() const { return _border; }  // left, bottom, right, top: kept when it is stretched
    const Vec2& Pivot() const { return _pivot; }
    float PixelsPerUnit() const { return _pixelsPerUnit; }
    Texture& GetTexture() const;

    // Made while playing, of a texture that outlives it; without pixels, of all of it.
    static std::unique_ptr<Sprite> Of(Texture& texture, const Rect& pixels = {});

protected:
    friend class SpriteMaker;
    Link<Texture> _texture;
    Rect _pixels;
    Vec4 _border{0};
    Vec2 _pivot{0.5f};
    float _pixelsPerUnit = 100;
};
