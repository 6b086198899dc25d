#pragma once
#include <vector>

#include "engine/base/Math.h"

Vec3 QuadraticBezier(const Vec3& start, const Vec3& control, const Vec3& end, float t);
Vec3 CubicBezier(const Vec3& start, const Vec3& control1, const Vec3& control2, const Vec3& end, float t);

// A curved way through space, walked at an even speed.
class BezierPath {
public:
    struct Leg {
        Vec3 end, control1, control2;
    };
    BezierPath(const Vec3& start, std::vector<Leg> legs, int stepsPerLeg = 16);

    Vec3 At(float share) const;  // of its length; held at the ends
    float Length() const { return _distances.back(); }

private:
    Vec3 PointIn(std::size_t leg, float t) const;

    Vec3 _start;
    std::vector<Leg> _legs;
    int _stepsPerLeg;
    std::vector<float> _distances;  // from the start to each step
};
