/*
 * Computes Bézier curves and walks a chain of cubic ones by length. The constructor samples each
 * leg and stores the length up to each sample. At looks up a distance in that table to find the
 * leg and its curve parameter, and PointIn computes the point.
 */
#include "engine/animation/tweens/BezierPath.h"

#include <algorithm>

Vec3 QuadraticBezier(const Vec3& start, const Vec3& control, const Vec3& end, float t) {
    const float rest = 1 - t;
    return start * (rest * rest) + control * (2 * rest * t) + end * (t * t);
}

Vec3 CubicBezier(const Vec3& start, const Vec3& control1, const Vec3& control2, const Vec3& end, float t) {
    const float rest = 1 - t;
    return start * (rest * rest * rest) + control1 * (3 * rest * rest * t) + control2 * (3 * rest * t * t) +
           end * (t * t * t);
}

// The table begins with 0, so Length also works without legs.
BezierPath::BezierPath(const Vec3& start, std::vector<Leg> legs, int stepsPerLeg)
    : _start(start), _legs(std::move(legs)), _stepsPerLeg(std::max(stepsPerLeg, 1)), _distances{0} {
    Vec3 previous = start;
    for (std::size_t leg = 0; leg < _legs.size(); ++leg)
        for (int step = 1; step <= _stepsPerLeg; ++step) {
            const Vec3 point = PointIn(leg, float(step) / float(_stepsPerLeg));
            _distances.push_back(_distances.back() + glm::distance(previous, point));
            previous = point;
        }
}

Vec3 BezierPath::PointIn(std::size_t leg, float t) const {
    const Vec3& start = leg == 0 ? _start : _legs[leg - 1].end;
    return CubicBezier(start, _legs[leg].control1, _legs[leg].control2, _legs[leg].end, t);
}

Vec3 BezierPath::At(float share) const {
    if (share <= 0 || _legs.empty()) return _start;
    if (share >= 1) return _legs.back().end;
    const float distance = share * Length();
    // The first entry is 0 and the distance isn't negative, so next is at least 1.
    const std::size_t next = std::upper_bound(_distances.begin(), _distances.end(), distance) - _distances.begin();
    if (next == _distances.size()) return _legs.back().end;
    // With 16 steps a leg, step 20.5 lies in leg 1 at 20.5 / 16 - 1 = 0.28125.
    const float step = float(next - 1) + InverseLerp(_distances[next - 1], _distances[next], distance);
    const std::size_t leg = (next - 1) / std::size_t(_stepsPerLeg);
    return PointIn(leg, step / float(_stepsPerLeg) - float(leg));
}
