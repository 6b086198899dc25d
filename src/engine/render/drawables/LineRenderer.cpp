/*
 * Turns its points into a band for Painter, with width and colour running evenly from the first
 * point to the last.
 */
#include "engine/render/drawables/LineRenderer.h"

#include "engine/render/Painter.h"

REGISTER_COMPONENT(LineRenderer);

Vec3 LineRenderer::PointAt(std::size_t index) const {
    // The index wraps: a closed line of 3 points asks for index 3 as well and gets point 0 again.
    const Vec3& point = points[index % points.size()];
    return isInWorld ? point : TransformPoint(Owner().LocalToWorld(), point);
}

Bounds LineRenderer::WorldBounds() const {
    // Without points PointAt would divide by zero, so the object's place is taken.
    Bounds bounds{points.empty() ? Owner().Position() : PointAt(0), Vec3(0)};
    for (std::size_t i = 1; i < points.size(); ++i) bounds.Encapsulate(PointAt(i));
    bounds.Expand(std::max(startWidth, endWidth));
    return bounds;
}

void LineRenderer::Draw(const View&) {
    static std::vector<Painter::BandPoint> band;
    band.clear();
    const std::size_t count = points.size() + (isClosed && points.size() > 2);
    for (std::size_t i = 0; i < count; ++i) {
        const float share = count > 1 ? float(i) / float(count - 1) : 0;
        band.push_back({PointAt(i), Lerp(startWidth, endWidth, share), gradient.Evaluate(share)});
    }
    Painter::DrawBand(band, _sprite.Get());
}
