#pragma once
#include <vector>

#include "engine/base/Math.h"

// Points, slopes and lengths of Bezier curves.
class Bezier {
public:
    static constexpr float LENGTH_CALCULATION_EPSILON = 0.1f;
    static constexpr int MAX_ITERATIONS = 8;

    static Vec3 GetPoint(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t);
    static Vec3 GetPoint(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t);
    static Vec3 GetFirstDerivative(const Vec3& p0, const Vec3& p1, const Vec3& p2, float t);
    static Vec3 GetFirstDerivative(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float t);

    // With a precision it halves its steps until the length changes by no more than that.
    static float GetBezierLength(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, float precision);
    static float GetBezierLength(const Vec3& p0, const Vec3& p1, const Vec3& p2, const Vec3& p3, int subDivisions);
    static float GetApproximatedLength(const std::vector<Vec3>& points);
};
