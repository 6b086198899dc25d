/*
 * Describes a tween between two fields of view, which can be set up by hand or started through one
 * call.
 */
#pragma once
#include "engine/render/Camera.h"
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// Zooms a camera.
class MBTweenFOV : public MBTweenBase {
public:
    float startFOV = 60, endFOV = 60;
    // Looked up on the owner during an update if none is set.
    Link<Camera> target;

    static MBTweenFOV& ChangeFOVTo(Camera& target, float fov, float duration);

    FIELDS_OF(MBTweenBase, startFOV, endFOV, target)

protected:
    void UpdateTweenWithFactor(float factor) override;
};

}  // namespace MBTweens
