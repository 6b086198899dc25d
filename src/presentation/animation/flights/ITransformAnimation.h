#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

// One flight under way.
class ITransformAnimation {
public:
    virtual ~ITransformAnimation() = default;

    // The destination is within the target's parent.
    virtual void Init(SceneObject& target, SceneObject& rotationTarget, const Vec3& destination, float extraTime,
                      std::function<void()> endAnimationCallback) = 0;
    virtual void Update() = 0;
    virtual bool IsFinished() const = 0;
};
