#pragma once
#include <array>

#include "engine/render/Image.h"

// The octagon around all that is seen of a picture. What is drawn of it costs as much where it is clear, and that is
// half of most icons.
class PictureOutline {
public:
    using Corners = std::array<Vec2, 8>;  // the lower edge first, then all round against the clock

    static PictureOutline Of(const Image& image);

    // In pixels of the picture, within a part of it; larger by a margin all round.
    Corners CornersWithin(const Rect& part, float margin) const;

    // The largest rectangle through which nothing is seen, smaller by a margin all round.
    Rect SolidWithin(const Rect& part, float margin) const;

private:
    Vec4 _least{0}, _most{0};  // of x, y, x + y and x - y
    Rect _solid;
};
