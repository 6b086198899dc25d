#pragma once
#include <vector>

#include "engine/base/Math.h"

// Rounds a line of points off.
class Curver {
public:
    // The points are the handles of the curve; smoothness is how many points it gets for each of them.
    static std::vector<Vec3> MakeSmoothCurve(const std::vector<Vec3>& arrayToCurve, float smoothness);
};
