#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"

class Picture;
class Sprite;

// Something earned that bursts out of its place first, and then flies to where it is counted.
class ResourceUi : public Component {
public:
    int ResourceAmount() const { return _resourceAmount; }

    // From where it stands. The delay makes its flight slower.
    void SpawnResource(Sprite& sprite, SceneObject& finish, float flyDelay, int resourcesToCarry, float scaleMultiplier,
                       std::function<void()> onFinish, std::function<void(ResourceUi&)> onFinishResource = {});

    FIELDS(minMaxScale, minMaxInitialDistance, initialMovementTime, initialMovementCurve, flyTime, movementCurve,
           sizeOverTime, maxOffsetDeviation, icon)

private:
    Routine Run(float flyDelay, float scale, std::function<void()> onFinish,
                std::function<void(ResourceUi&)> onFinishResource);

    Vec2 minMaxScale{0.8f, 1.2f}, minMaxInitialDistance{90, 220};
    float initialMovementTime = 0.35f, flyTime = 0.6f;
    AnimationCurve initialMovementCurve = Ease::OutQuad, movementCurve = Ease::InQuad;
    AnimationCurve sizeOverTime = AnimationCurve::Constant(1);
    float maxOffsetDeviation = 200;  // of its way, to either side
    Link<Picture> icon;
    int _resourceAmount = 0;
};
