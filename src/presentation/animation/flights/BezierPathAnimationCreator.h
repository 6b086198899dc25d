#pragma once
#include "engine/animation/tweens/Tween.h"
#include "engine/scene/DataAsset.h"

// Sends things along a curved path, as authored: rewards to where they belong.
class BezierPathAnimationCreator : public DataAsset {
public:
    Tween StartBezierPathAnimation(SceneObject& target, const Vec3& destination) const;  // in the world

    FIELDS(_animationTime, _animationCurve, curvature1, curvature2, subdivisions, middlePointRelativePosition1,
           middlePointRelativePosition2, keepOriginalZ, zOffset, randomizeNormal)

private:
    float _animationTime = 0.6f;
    AnimationCurve _animationCurve = Ease::InOutQuad;
    float curvature1 = 0, curvature2 = 0;  // how far the path swings out, near its start and near its end
    int subdivisions = 16;
    float middlePointRelativePosition1 = 0.5f, middlePointRelativePosition2 = 0.5f;
    bool keepOriginalZ = true;
    float zOffset = 0;
    bool randomizeNormal = false;  // to either side
};
