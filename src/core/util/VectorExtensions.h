/*
 * Small helpers for intervals and vectors that keep no state.
 */
#pragma once
#include "engine/base/Math.h"

class VectorExtensions {
public:
    /* Both ends belong to the interval: (2, 5) holds 2 and 5. When x is above y, no number is
       inside. */
    static bool IsNumberInsideInterval(const Vec2Int& interval, int number) {
        return interval.x <= number && number <= interval.y;
    }
    static float GetMaxComponent(const Vec3& v) { return glm::compMax(v); }
    /* Turns the difference a quarter turn in XY: from (0, 0, 0) to (2, 0, 0) it gives (0, 1, 0).
       Equal points give zero, which can't be normalized. */
    static Vec3 GetNormalForVectorBetweenPointsXY(const Vec3& destination, const Vec3& origin) {
        const Vec3 d = destination - origin;
        return d == Vec3(0) ? d : glm::normalize(Vec3(-d.y, d.x, d.z));
    }
    static bool IsNan(const Vec3& v) { return glm::any(glm::isnan(v)); }
};
