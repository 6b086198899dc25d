/*
 * Strings cubic curves together so that neighbours share an end point: curve i uses the points
 * from 3i to 3i + 3, and there is one mode for each shared point and each end. Questions about the
 * whole way are split by Locate into a curve and a share of it, then answered through the owner's
 * transform. Moving a point or changing a mode works on the stored local points and ends in
 * EnforceMode, which adjusts the opposite handle.
 */
#include "presentation/animation/curves/BezierSpline.h"

#include "presentation/animation/curves/Bezier.h"

REGISTER_COMPONENT(BezierSpline);

std::pair<int, float> BezierSpline::Locate(float t) const {
    // The end is handled apart because the product below would give an index one past the last
    // curve. With 2 curves, 0.75 gives 1.5, which is curve 1 at share 0.5.
    if (t >= 1) return {CurveCount() - 1, 1.f};
    const float place = Clamp01(t) * float(CurveCount());
    return {int(place), place - float(int(place))};
}

Vec3 BezierSpline::GetPointForCurveAtIndex(float t, int curveIndex) const {
    const int i = std::clamp(curveIndex, 0, CurveCount() - 1) * 3;
    return TransformPoint(Owner().LocalToWorld(),
                          Bezier::GetPoint(points[i], points[i + 1], points[i + 2], points[i + 3], t));
}
Vec3 BezierSpline::GetVelocityForCurveAtIndex(float t, int curveIndex) const {
    const int i = std::clamp(curveIndex, 0, CurveCount() - 1) * 3;
    return TransformDirection(Owner().LocalToWorld(),
                              Bezier::GetFirstDerivative(points[i], points[i + 1], points[i + 2], points[i + 3], t));
}
Vec3 BezierSpline::GetDirectionForCurveAtIndex(float t, int curveIndex) const {
    const Vec3 velocity = GetVelocityForCurveAtIndex(t, curveIndex);
    return velocity == Vec3(0) ? velocity : glm::normalize(velocity);
}

Vec3 BezierSpline::GetPoint(float t) const {
    const auto [curve, share] = Locate(t);
    return GetPointForCurveAtIndex(share, curve);
}
Vec3 BezierSpline::GetVelocity(float t) const {
    const auto [curve, share] = Locate(t);
    return GetVelocityForCurveAtIndex(share, curve);
}
Vec3 BezierSpline::GetDirection(float t) const {
    const auto [curve, share] = Locate(t);
    return GetDirectionForCurveAtIndex(share, curve);
}

// index must lie between 0 and CurveCount() - 1, and the points come as stored, without the
// owner's transform.
const std::array<Vec3, 4>& BezierSpline::GetCurve(int index) {
    std::copy_n(points.begin() + index * 3, 4, curvePoints.begin());
    return curvePoints;
}

// --- editing
void BezierSpline::SetControlPoint(int index, const Vec3& point) {
    const int last = int(points.size()) - 1;
    if (index % 3 == 0) {
        const Vec3 way = point - points[index];
        if (loop && (index == 0 || index == last)) {
            points[1] += way;
            points[last - 1] += way;
            points[0] = points[last] = point;
        } else {
            if (index > 0) points[index - 1] += way;
            if (index < last) points[index + 1] += way;
        }
    }
    points[index] = point;
    EnforceMode(index);
}

void BezierSpline::SetControlPointMode(int index, BezierControlPointMode mode) {
    const std::size_t shared = (index + 1) / 3;
    modes[shared] = mode;
    if (loop && shared == 0) modes.back() = mode;
    if (loop && shared == modes.size() - 1) modes[0] = mode;
    EnforceMode(index);
}

void BezierSpline::EnforceMode(int index) {
    const int shared = (index + 1) / 3, last = int(points.size()) - 1;
    const BezierControlPointMode mode = modes[shared];
    if (mode == BezierControlPointMode::Free || (!loop && (shared == 0 || shared == int(modes.size()) - 1))) return;

    // For index 4 the middle is 3, so handle 4 is kept and handle 2 moves; at the ends of a loop
    // the neighbour is found at the other end.
    const int middle = shared * 3;
    const int before = middle > 0 ? middle - 1 : last - 1, after = middle < last ? middle + 1 : 1;
    const int kept = index <= middle ? before : after, moved = index <= middle ? after : before;
    Vec3 way = points[middle] - points[kept];
    // Aligned keeps the moved handle's own distance: with the middle at 0, the kept one at 1 and
    // the moved one 3 away, it lands at -3.
    if (mode == BezierControlPointMode::Aligned && way != Vec3(0))
        way = glm::normalize(way) * glm::distance(points[middle], points[moved]);
    points[moved] = points[middle] + way;
}

void BezierSpline::AddCurve() {
    const Vec3 end = points.back();
    for (int i = 1; i <= 3; ++i) points.push_back(end + Vec3(float(i), 0, 0));
    modes.push_back(modes.back());
    // The old end point is now shared by two curves, so its handles must suit its mode.
    EnforceMode(int(points.size()) - 4);
    if (loop) SetLoop(true);
}
void BezierSpline::RemoveCurve() {
    if (CurveCount() < 2) return;
    points.resize(points.size() - 3);
    modes.pop_back();
    if (loop) SetLoop(true);
}
void BezierSpline::Reset() {
    const BezierSpline fresh;
    points = fresh.points;
    modes = fresh.modes;
}
void BezierSpline::SetLoop(bool isLoop) {
    loop = isLoop;
    if (!loop) return;
    modes.back() = modes[0];
    // Setting the first point to where it already is pulls the last one onto it and lets
    // EnforceMode settle the handles there.
    SetControlPoint(0, points[0]);
}
