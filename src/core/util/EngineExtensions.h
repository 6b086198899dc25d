#pragma once
#include <array>
#include <cstdint>
#include <vector>

#include "engine/render/Camera.h"
#include "engine/render/Image.h"
#include "engine/render/Sprite.h"

// Layers, colours and pixels.
class EngineExtensions {
public:
    using LayerMask = std::uint32_t;
    using ByteColor = std::array<std::uint8_t, 4>;

    static bool Approximately(const Vec2& a, const Vec2& b);

    static bool Contains(LayerMask mask, int layer) { return mask >> layer & 1; }
    static std::vector<int> GetIncludedLayers(LayerMask mask);
    static std::array<bool, 32> GetLayersAsBool(LayerMask mask);

    static void SetActiveRecursively(SceneObject& object);
    static bool Clone(Component& component, const Component& other);  // as SceneObjectUtils::GetCopyOf

    // --- how far colours are apart; a ByteColor has channels up to 255
    template <class AnyColor>
    static bool IsSameAs(const AnyColor& a, const AnyColor& b) {
        return a == b;
    }
    static Color Minus(const Color& a, const Color& b);  // channel by channel, never negative
    static std::array<int, 4> Minus(const ByteColor& a, const ByteColor& b);
    static float Magnitude(const Color& color) { return (color.r + color.g + color.b + color.a) / 4; }
    static float Magnitude(const ByteColor& color) { return float(color[0] + color[1] + color[2] + color[3]) * 0.25f; }
    static bool SimilarTo(const Color& a, const Color& b, float margin) { return Magnitude(Minus(a, b)) < margin; }
    static float GetGreyscale(const ByteColor& color) { return float((color[0] + color[1] + color[2]) / 3); }

    // --- pictures
    static Image GetFrame(Camera& camera);  // what it sees now; empty for one that draws to the screen
    static Image ToPixel(const Color& color);
    static Color GetAverageColor(const Image& image) { return image.Average().WithAlpha(1); }
    static Image Crop(const Image& image, const Rect& part);
    static void Copy(Image& image, const Image& other, const Vec2Int& position);  // what sticks out is left out
    static std::unique_ptr<Sprite> ToSprite(Texture* texture);                    // all of it; none for none
};
