/*
 * Keeps dated points for each trail and draws them as bands. AdvanceAll goes through the enabled
 * trails, drops what is older than time and adds the object's place once it has moved far enough.
 * Draw cuts the points into stretches at those marked as first, so that pauses leave gaps.
 */
#include "engine/render/drawables/TrailRenderer.h"

#include "engine/scene/LiveList.h"

REGISTER_COMPONENT(TrailRenderer);

namespace {
LiveList<TrailRenderer>& LiveTrails() {
    static LiveList<TrailRenderer> live;
    return live;
}
}  // namespace

void TrailRenderer::AdvanceAll() {
    LiveTrails().Each([](TrailRenderer& trail) { trail.Advance(); });
}

void TrailRenderer::SetEmitting(bool isEmitting) {
    // Only a change from off to on starts a stretch; setting it again while it emits must not cut
    // the band.
    if (isEmitting && !_isEmitting) _isNewStretch = true;
    _isEmitting = isEmitting;
}

void TrailRenderer::Clear() {
    _points.clear();
    _isNewStretch = true;
}

void TrailRenderer::OnEnable() {
    Drawable::OnEnable();
    LiveTrails().Add(*this);
}

void TrailRenderer::OnDisable() {
    Drawable::OnDisable();
    LiveTrails().Remove(*this);
    Clear();
}

void TrailRenderer::Advance() {
    const double now = Clock::Now();
    std::erase_if(_points, [&](const Point& point) { return now - point.born > time; });
    if (!_isEmitting) return;
    const Vec3 here = Owner().Position();
    // The first point of a stretch is added however near the last one is.
    if (!_isNewStretch && !_points.empty() && glm::distance(_points.back().position, here) < minDistance) return;
    _points.push_back({here, now, _isNewStretch});
    _isNewStretch = false;
}

Bounds TrailRenderer::WorldBounds() const {
    Bounds bounds{Owner().Position(), Vec3(0)};
    for (const Point& point : _points) bounds.Encapsulate(point.position);
    bounds.Expand(std::max(width, endWidth) * widthMultiplier);
    return bounds;
}

void TrailRenderer::Draw(const View&) {
    // The end is exclusive: of 5 points with number 3 marked as first, 0 to 2 and 3 to 4 are
    // drawn.
    for (std::size_t from = 0, to = 1; to <= _points.size(); ++to)
        if (to == _points.size() || _points[to].isFirst) {
            DrawStretch(from, to);
            from = to;
        }
}

void TrailRenderer::DrawStretch(std::size_t from, std::size_t to) const {
    static std::vector<Painter::BandPoint> band;
    band.clear();
    const auto add = [&](const Vec3& position, double age) {
        // An age of 0.175 in a time of 0.35 gives 0.5; the lower limit prevents a division by
        // zero.
        const float share = Clamp01(float(age / std::max(0.001f, time)));
        band.push_back({position, Lerp(width, endWidth, share) * widthMultiplier, gradient.Evaluate(share)});
    };
    for (std::size_t i = from; i < to; ++i) add(_points[i].position, Clock::Now() - _points[i].born);
    // The newest point may lag behind by up to minDistance, so the last stretch is led on to the
    // object itself.
    if (to == _points.size() && _isEmitting) add(Owner().Position(), 0);
    Painter::DrawBand(band, nullptr, glow);
}
