#include "engine/render/gpu/PictureOutline.h"

namespace {
Vec4 Along(float x, float y) { return {x, y, x + y, x - y}; }

// Two corners cut off the same side share it.
void Share(float side, float& one, float& other) {
    const float share = std::min(1.f, side / std::max(0.001f, one + other));
    one *= share;
    other *= share;
}
}  // namespace

PictureOutline PictureOutline::Of(const Image& image) {
    constexpr int kUnseen = 4;  // of 255: what packing leaves beside a shape, and the last of a glow
    PictureOutline outline;
    outline._least = Vec4(1e6f);
    outline._most = Vec4(-1e6f);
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
    return {{{left + lowerLeft, bottom},
             {right - lowerRight, bottom},
             {right, bottom + lowerRight},
             {right, top - upperRight},
             {right - upperRight, top},
             {left + upperLeft, top},
             {left, top - upperLeft},
             {left, bottom + lowerLeft}}};
}
