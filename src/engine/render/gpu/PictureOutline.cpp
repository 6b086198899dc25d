#include "engine/render/gpu/PictureOutline.h"

#include <bit>

namespace {
Vec4 Along(float x, float y) { return {x, y, x + y, x - y}; }

// Two corners cut off the same side share it.
void Share(float side, float& one, float& other) {
    const float share = std::min(1.f, side / std::max(0.001f, one + other));
    one *= share;
    other *= share;
}

// In steps of a 64th of the picture.
Rect SolidPartOf(const Image& image) {
    constexpr int kSteps = 64, kSolid = 253;  // of 255
    if (std::min(image.width, image.height) < kSteps) return {};
    std::array<std::uint64_t, kSteps> rows;
    rows.fill(~0ull);
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
            if (image.At(x, y)[3] < kSolid) rows[y * kSteps / image.height] &= ~(1ull << x * kSteps / image.width);

    Rect largest;
    for (int bottom = 0; bottom < kSteps; ++bottom)
        for (std::uint64_t solid = ~0ull, top = bottom; top < kSteps && (solid &= rows[top]); ++top) {
            int width = 0, last = 0;  // of the longest row of ones
            for (std::uint64_t rest = solid; rest; rest &= rest << 1, ++width) last = std::countr_zero(rest);
            const Rect found(last + 1 - width, bottom, width, top + 1 - bottom);
            if (found.width * found.height > largest.width * largest.height) largest = found;
        }
    const Vec2 step = Vec2(image.width, image.height) / float(kSteps);
    return {largest.x * step.x, largest.y * step.y, largest.width * step.x, largest.height * step.y};
}
}  // namespace

PictureOutline PictureOutline::Of(const Image& image) {
    constexpr int kUnseen = 4;  // of 255: what packing leaves beside a shape, and the last of a glow
    PictureOutline outline;
    outline._least = Vec4(1e6f);
    outline._most = Vec4(-1e6f);
    outline._solid = SolidPartOf(image);
    for (int y = 0; y < image.height; ++y) {
        const auto isSeen = [&](int x) { return image.At(x, y)[3] > kUnseen; };
        int first = 0, end = image.width;
        while (first < end && !isSeen(first)) ++first;
        while (end > first && !isSeen(end - 1)) --end;
        if (first == end) continue;
        for (const Vec4& corner : {Along(first, y), Along(first, y + 1), Along(end, y), Along(end, y + 1)}) {
            outline._least = glm::min(outline._least, corner);
            outline._most = glm::max(outline._most, corner);
        }
    }
    return outline;
}

PictureOutline::Corners PictureOutline::CornersWithin(const Rect& part, float margin) const {
    const Vec4 grown = Vec4(1, 1, 2, 2) * margin, least = _least - grown, most = _most + grown;
    const float left = std::max(least.x, part.x), right = std::max(left, std::min(most.x, part.Right()));
    const float bottom = std::max(least.y, part.y), top = std::max(bottom, std::min(most.y, part.Top()));

    // How much of the sides goes with each corner.
    float lowerLeft = std::max(0.f, least.z - left - bottom), upperRight = std::max(0.f, right + top - most.z);
    float upperLeft = std::max(0.f, least.w - left + top), lowerRight = std::max(0.f, right - bottom - most.w);
    Share(right - left, lowerLeft, lowerRight);
    Share(right - left, upperLeft, upperRight);
    Share(top - bottom, lowerLeft, upperLeft);
    Share(top - bottom, lowerRight, upperRight);

    // To draw little less isn't worth two more quads.
    constexpr float kLittle = 0.05f;
    const Vec4 cut(lowerLeft, lowerRight, upperLeft, upperRight);
    if (glm::dot(cut, cut) / 2 < kLittle * (right - left) * (top - bottom))
        lowerLeft = lowerRight = upperLeft = upperRight = 0;
    return {{{left + lowerLeft, bottom},
             {right - lowerRight, bottom},
             {right, bottom + lowerRight},
             {right, top - upperRight},
             {right - upperRight, top},
             {left + upperLeft, top},
             {left, top - upperLeft},
             {left, bottom + lowerLeft}}};
}

Rect PictureOutline::SolidWithin(const Rect& part, float margin) const {
    const Vec2 from = glm::max(Vec2(_solid.x, _solid.y) + margin, Vec2(part.x, part.y));
    const Vec2 to = glm::min(Vec2(_solid.Right(), _solid.Top()) - margin, Vec2(part.Right(), part.Top()));
    return {from.x, from.y, std::max(0.f, to.x - from.x), std::max(0.f, to.y - from.y)};
}
