/*
 * Works out points, slopes and lengths of quadratic and cubic curves without keeping any state.
 * Lengths come from adding up straight pieces between points on the curve, and the version with a
 * precision calls the one with a count of pieces until the result settles.
 */
#include "presentation/animation/curves/Bezier.h"

#include "engine/animation/tweens/BezierPath.h"

Vec3 Bezier::GetPoint(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t) {
    return QuadraticBezier(p0, p1, p2, Clamp01(t));
}
Vec3 Bezier::GetPoint(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t) {
    return CubicBezier(p0, p1, p2, p3, Clamp01(t));
}

Vec3 Bezier::GetFirstDerivative(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t) {
    return 2 * (1 - t) * (p1 - p0) + 2 * t * (p2 - p1);
}
Vec3 Bezier::GetFirstDerivative(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t) {
    t = Clamp01(t);
    const float u = 1 - t;
    return 3 * u * u * (p1 - p0) + 6 * u * t * (p2 - p1) + 3 * t * t * (p3 - p2);
}

float Bezier::GetBezierLength(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float precision) {
    float length = glm::distance(p0, p3), previous = 0;
    int steps = 1;
    // The pieces go 2, 4, 8 and so on; with a limit of 8 at most nine rounds run, the last with
    // 512 pieces.
    for (int refinements = 0; refinements <= MAX_ITERATIONS && std::abs(length - previous) > precision; ++refinements) {
        previous = length;
        // steps has to stay an int, since a float here would pick this same overload again.
        length = GetBezierLength(p0, p1, p2, p3, steps *= 2);
    }
    return length;
}
float Bezier::GetBezierLength(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, int subDivisions) {
    float length = 0;
    Vec3 previous = p0;
    for (int i = 1; i <= subDivisions; ++i) {
        const Vec3 point = GetPoint(p0, p1, p2, p3, float(i) / float(subDivisions));
        length += glm::distance(previous, point);
        previous = point;
    }
    return length;
}
float Bezier::GetApproximatedLength(const std::vector<Vec3>& points) {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
    return length;
}
