#pragma once
#include <span>

#include "engine/render/gpu/PaintBatch.h"

// A rectangle of the screen, by its lower left and upper right corner: cut as often as one likes, it stays exact.
struct PixelArea {
    Vec2 from, to;

    bool IsEmpty() const { return from.x >= to.x || from.y >= to.y; }
    float Size() const { return (to.x - from.x) * (to.y - from.y); }
    PixelArea Common(const PixelArea& o) const { return {glm::max(from, o.from), glm::min(to, o.to)}; }
    bool operator==(const PixelArea&) const = default;
};

class QuadOnScreen;

// Where something solid hides what was painted before it. Quads that lie there are dropped, or cut to what is seen of
// them.
class PaintCovers {
public:
    void Add(const Rect& pixels, const Rect& clip, std::size_t quadsBelow);
    void Clear() { _covers.clear(); }

    // Of each quad there are four corners and the number of its kind.
    void DropHidden(const View& view, const std::vector<PaintBatch::Kind>& kinds, std::vector<PaintVertex>& vertices,
                    std::vector<std::uint16_t>& kindOf) const;

private:
    struct Cover {
        PixelArea area;
        std::size_t quadsBelow;
    };
    static void FindSeen(std::vector<PixelArea>& seen, const QuadOnScreen& quad, const PixelArea& whole,
                         std::span<const Cover> covers);

    std::vector<Cover> _covers;
};
