#pragma once
#include <array>

#include "engine/scene/SceneObject.h"

// How the handle on the other side of a shared point follows the one that is moved.
enum class BezierControlPointMode { Free, Aligned, Mirrored };
ENUM_NAMES(BezierControlPointMode, Free, Aligned, Mirrored)

// A way through the scene, made of cubic curves that share their end points. Answers are in the world.
class BezierSpline : public Component {
public:
    int CurveCount() const { return (int(points.size()) - 1) / 3; }
    int ControlPointCount() const { return int(points.size()); }

    // --- along the whole way, or along one of its curves
    Vec3 GetPoint(float t) const;
    Vec3 GetPointForCurveAtIndex(float t, int curveIndex) const;
    Vec3 GetVelocity(float t) const;
    Vec3 GetVelocityForCurveAtIndex(float t, int curveIndex) const;
    Vec3 GetDirection(float t) const;
    Vec3 GetDirectionForCurveAtIndex(float t, int curveIndex) const;
    const std::array<Vec3, 4>& GetCurve(int index);  // the same array each time

    // --- editing
    const Vec3& GetControlPoint(int index) const { return points[index]; }
    void SetControlPoint(int index, const Vec3& point);  // a shared point takes its handles along
    BezierControlPointMode GetControlPointMode(int index) const { return modes[(index + 1) / 3]; }
    void SetControlPointMode(int index, BezierControlPointMode mode);
    void AddCurve();
    void RemoveCurve();
    void Reset();
    bool Loop() const { return loop; }
    void SetLoop(bool isLoop);

    FIELDS(points, modes, loop)

private:
    std::pair<int, float> Locate(float t) const;
    void EnforceMode(int index);

    std::vector<Vec3> points{{1, 0, 0}, {2, 0, 0}, {3, 0, 0}, {4, 0, 0}};
    std::vector<BezierControlPointMode> modes{BezierControlPointMode::Free, BezierControlPointMode::Free};
    bool loop = false;
    std::array<Vec3, 4> curvePoints{};
};
