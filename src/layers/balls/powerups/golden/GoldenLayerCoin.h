#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"

class ITransformAnimationData;
class TransformAnimator;

// A coin out of a golden ball, on its way to the player's other coins.
class GoldenLayerCoin : public Component {
public:
    void GoToTarget(const Vec3& destination, float extraTime, std::function<void()> onArrival);

    FIELDS(_animator, _goToTargetData)

private:
    void DestroyAndNotify(const std::function<void()>& onArrival);

    Link<TransformAnimator> _animator;
    Link<ITransformAnimationData> _goToTargetData;
};
