#pragma once
#include "engine/scene/SceneObject.h"

class ProjectileAnimationData;

struct FlyToTargetParameters {
    Vec3 startPoint{0}, endPoint{0};  // within the parent
    Quat startRotation = kNoRotation, endRotation = kNoRotation;
    Vec3 startScale{1};
};

// Moves, turns and scales something along the curves of its data.
class ProjectileAnimation {
public:
    ProjectileAnimation() = default;
    ProjectileAnimation(const ProjectileAnimationData& data, const FlyToTargetParameters& parameters);

    const FlyToTargetParameters& Parameters() const { return _flyToTargetParams; }
    float UpdatePosition(float proportion, SceneObject& target,
                         SceneObject& rotationTarget) const;  // gives the way gone

private:
    const ProjectileAnimationData* _projectileData = nullptr;
    FlyToTargetParameters _flyToTargetParams;
};
