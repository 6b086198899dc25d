#include "engine/render/gpu/PaintCovers.h"

#include "engine/render/Camera.h"
#include "engine/render/gpu/Gpu.h"

// A quad as it lies on the screen.
class QuadOnScreen {
public:
    QuadOnScreen(const PaintVertex* corners, const View& view) : _corners(corners) {
        Vec4 clip[4];
        for (int i = 0; i < 4; ++i) {
            clip[i] = view.viewProjection * Vec4(corners[i].position, 1);
            _at[i] = view.PixelOf(clip[i]);
            _around = {glm::min(_around.from, _at[i]), glm::max(_around.to, _at[i])};
        }
        for (int i = 0; i < 4; ++i) {
            const Vec2 side = _at[(i + 1) % 4] - _at[i];
            _isUpright &= std::abs(i % 2 ? side.x : side.y) < 0.01f && std::abs(clip[i].w - clip[0].w) < 1e-4f;
        }
    }
    const PixelArea& Around() const { return _around; }
    bool IsUpright() const { return _isUpright; }  // a rectangle along the pixels, equally far from the eye

    // Of an upright one, the part that lies there.
    void Cut(const PixelArea& part, PaintVertex* cut) const {
        const Vec2 whole = _at[2] - _at[0];
        for (int i = 0; i < 4; ++i) {
            const bool isRight = (i == 1 || i == 2) == whole.x > 0, isUpper = (i >= 2) == whole.y > 0;
            const Vec2 corner(isRight ? part.to.x : part.from.x, isUpper ? part.to.y : part.from.y);
            const Vec2 share = (corner - _at[0]) / whole;
            const auto mixed = [&](auto part) {
                return LerpUnclamped(LerpUnclamped(part(_corners[0]), part(_corners[1]), share.x),
                                     LerpUnclamped(part(_corners[3]), part(_corners[2]), share.x), share.y);
            };
            cut[i].position = mixed([](const PaintVertex& v) { return v.position; });
            cut[i].uv = mixed([](const PaintVertex& v) { return v.uv; });
            cut[i].ink = mixed([](const PaintVertex& v) { return v.ink.ToColor(); });
        }
    }

private:
    const PaintVertex* _corners;
    Vec2 _at[4];
    PixelArea _around{Vec2(1e9f), Vec2(-1e9f)};
    bool _isUpright = true;
};

namespace {
PixelArea AreaOf(const Rect& clip) {
    const Rect pixels = Gpu::WholePixels(clip);
    return {{pixels.x, pixels.y}, {pixels.Right(), pixels.Top()}};
}

// What a cover leaves of some areas. To hide little isn't worth more quads.
void CutFrom(std::vector<PixelArea>& areas, const PixelArea& cover) {
    constexpr float kWorthIt = 500;
    for (std::size_t i = areas.size(); i-- > 0;) {
        const PixelArea area = areas[i], hidden = area.Common(cover);
        if (hidden.IsEmpty() || (hidden.Size() < kWorthIt && hidden != area)) continue;
        areas.erase(areas.begin() + std::ptrdiff_t(i));
        for (const PixelArea& rest :
             {PixelArea{area.from, {area.to.x, hidden.from.y}}, PixelArea{{area.from.x, hidden.to.y}, area.to},
              PixelArea{{area.from.x, hidden.from.y}, {hidden.from.x, hidden.to.y}},
              PixelArea{{hidden.to.x, hidden.from.y}, {area.to.x, hidden.to.y}}})
            if (!rest.IsEmpty()) areas.push_back(rest);
    }
}
}  // namespace

void PaintCovers::Add(const Rect& pixels, const Rect& clip, std::size_t quadsBelow) {
    const PixelArea area = AreaOf(pixels).Common(AreaOf(clip));
    if (quadsBelow > 0 && !area.IsEmpty()) _covers.push_back({area, quadsBelow});
}

// What all covers that lie over a quad leave of it.
void PaintCovers::FindSeen(std::vector<PixelArea>& seen, const QuadOnScreen& quad, const PixelArea& whole,
                           std::span<const Cover> covers) {
    seen.assign(1, whole);
    for (const Cover& cover : covers) {
        if (quad.IsUpright())
            CutFrom(seen, cover.area);
        else if (whole.Common(cover.area) == whole)
            seen.clear();
        if (seen.empty()) return;
    }
}

void PaintCovers::DropHidden(const View& view, const std::vector<PaintBatch::Kind>& kinds,
                             std::vector<PaintVertex>& vertices, std::vector<std::uint16_t>& kindOf) const {
    if (_covers.empty()) return;
    static std::vector<PaintVertex> keptVertices;  // kept, so that a resting frame allocates nothing
    static std::vector<std::uint16_t> keptKinds;
    static std::vector<PixelArea> seen;
    keptVertices.clear();
    keptKinds.clear();
    std::span covers(_covers);
    for (std::size_t quad = 0; quad < kindOf.size(); ++quad) {
        const PaintVertex* corners = &vertices[quad * 4];
        const auto keep = [&] {
            keptVertices.insert(keptVertices.end(), corners, corners + 4);
            keptKinds.push_back(kindOf[quad]);
        };
        while (!covers.empty() && covers.front().quadsBelow <= quad) covers = covers.subspan(1);
        if (covers.empty()) {
            keep();
            continue;
        }
        const QuadOnScreen onScreen(corners, view);
        const PixelArea whole = onScreen.Around().Common(AreaOf(kinds[kindOf[quad]].clip));
        FindSeen(seen, onScreen, whole, covers);
        for (const PixelArea& part : seen) {
            keep();
            if (part != whole) onScreen.Cut(part, &keptVertices[keptVertices.size() - 4]);
        }
    }
    std::swap(vertices, keptVertices);
    std::swap(kindOf, keptKinds);
}
