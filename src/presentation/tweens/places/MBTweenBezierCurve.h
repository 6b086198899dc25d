#pragma once
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Takes an object along a curve through the world, given by three or four points.
class MBTweenBezierCurve : public MBTweenBase {
public:
    std::vector<Vec3> bezierPoints;
    Link<SceneObject> target;  // itself if none is set

    static void Move(SceneObject& t, std::vector<Vec3> p, float d);

    FIELDS_OF(MBTweenBase, bezierPoints, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
