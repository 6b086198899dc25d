/*
 * Samples one Bezier curve that has all the given points as handles, at even steps from 0 to 1.
 */
#include "presentation/animation/curves/Curver.h"

std::vector<Vec3> Curver::MakeSmoothCurve(const std::vector<Vec3>& arrayToCurve, float smoothness) {
    const std::size_t count = arrayToCurve.size() * std::size_t(std::lround(std::max(smoothness, 1.f)));
    std::vector<Vec3> curve, points;
    curve.reserve(count);
    for (std::size_t i = 0; i < count; ++i) {
        const float t = count > 1 ? float(i) / float(count - 1) : 0;
        points = arrayToCurve;
        // Each pass blends neighbours and leaves one fewer: 0, 2, 4 at a half become 1, 3 and then
        // 2.
        for (std::size_t left = points.size() - 1; left > 0; --left)
            for (std::size_t m = 0; m < left; ++m) points[m] = LerpUnclamped(points[m], points[m + 1], t);
        curve.push_back(points[0]);
    }
    return curve;
}
