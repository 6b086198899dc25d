/*
 * Breaks layer masks into lists, switches on whole object trees, measures how far colours differ
 * and cuts or pastes pixels. The functions keep no state of their own.
 */
#include "core/util/EngineExtensions.h"

#include <cmath>

#include "core/util/SceneObjectUtils.h"
#include "engine/render/surfaces/RenderTexture.h"

bool EngineExtensions::Approximately(const Vec2& a, const Vec2& b) {
    return ::Approximately(a.x, b.x) && ::Approximately(a.y, b.y);
}

// In rising order: mask 0b101 gives [0, 2].
std::vector<int> EngineExtensions::GetIncludedLayers(LayerMask mask) {
    std::vector<int> layers;
    for (int layer = 0; layer < 32; ++layer)
        if (Contains(mask, layer)) layers.push_back(layer);
    return layers;
}

std::array<bool, 32> EngineExtensions::GetLayersAsBool(LayerMask mask) {
    std::array<bool, 32> layers{};
    for (const int layer : GetIncludedLayers(mask)) layers[std::size_t(layer)] = true;
    return layers;
}

void EngineExtensions::SetActiveRecursively(SceneObject& object) {
    object.SetActive(true);
    // The child list is asked for anew on each pass, so no iterator goes stale if activating a
    // child changes it.
    for (std::size_t i = 0; i < object.Children().size(); ++i) SetActiveRecursively(*object.Children()[i]);
}

bool EngineExtensions::Clone(Component& component, const Component& other) {
    return SceneObjectUtils::GetCopyOf(component, other);
}

Color EngineExtensions::Minus(const Color& a, const Color& b) {
    return {std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b), std::abs(a.a - b.a)};
}

// Bytes widen to int before the subtraction, so 10 and 200 give 190 and don't wrap.
std::array<int, 4> EngineExtensions::Minus(const ByteColor& a, const ByteColor& b) {
    return {std::abs(a[0] - b[0]), std::abs(a[1] - b[1]), std::abs(a[2] - b[2]), std::abs(a[3] - b[3])};
}

Image EngineExtensions::GetFrame(Camera& camera) {
    // Has to come before the pixels are read, or they would show an earlier frame.
    camera.Render();
    return camera.Target() ? camera.Target()->Pixels() : Image();
}

Image EngineExtensions::ToPixel(const Color& color) {
    Image pixel = Image::Blank(1, 1);
    const float channels[] = {color.r, color.g, color.b, color.a};
    // Clamping keeps the result within a byte; 0.5 becomes 127.5 and is rounded to 128.
    for (int i = 0; i < 4; ++i) pixel.pixels[std::size_t(i)] = std::uint8_t(std::lround(Clamp01(channels[i]) * 255));
    return pixel;
}

Image EngineExtensions::Crop(const Image& image, const Rect& part) {
    return image.Cropped(int(part.x), int(part.y), int(part.width), int(part.height));
}

void EngineExtensions::Copy(Image& image, const Image& other, const Vec2Int& position) {
    // The bounds count in the other image's pixels. At x = -2, a width of 5 going into a width of
    // 10 gives left 2 and right 5, so three columns land from column 0 on.
    const int left = std::max(0, -position.x), right = std::min(other.width, image.width - position.x);
    const int bottom = std::max(0, -position.y), top = std::min(other.height, image.height - position.y);
    // Without this, columns outside the images would be addressed. Rows need no such test, as
    // their loop simply doesn't run.
    if (left >= right) return;
    for (int y = bottom; y < top; ++y)
        std::copy_n(other.At(left, y), (right - left) * 4, image.At(position.x + left, position.y + y));
}

std::unique_ptr<Sprite> EngineExtensions::ToSprite(Texture* texture) {
    return texture ? Sprite::Of(*texture) : nullptr;
}
