/*
 * Declares a component that keeps the flights of its object and moves them each frame. The two
 * variants of StartAnimation set whichever of extra time and delay they do not take to zero.
 * Several flights can be under way at once; the older ones are updated last, so their pose stands.
 */
#pragma once
#include <functional>
#include <memory>

#include "engine/scene/SceneObject.h"

class ITransformAnimation;
class ITransformAnimationData;

// Lets its object fly to places, as authored.
class TransformAnimator : public Component {
public:
    TransformAnimator();
    ~TransformAnimator() override;

    // The destination is within the object's parent. Without data, or with data that describes no flight, it is there
    // at once.
    void StartAnimation(SceneObject& rotationTarget, const Vec3& destination,
                        const ITransformAnimationData* animationData, std::function<void()> onAnimationEnds,
                        float extraTime = 0, float delay = 0);
    void StartAnimationTimeExtended(SceneObject& rotationTarget, const Vec3& destination,
                                    const ITransformAnimationData* animationData, std::function<void()> onAnimationEnds,
                                    float extraTime) {
        StartAnimation(rotationTarget, destination, animationData, std::move(onAnimationEnds), extraTime, 0);
    }
    // The start is read now, not after the delay.
    void StartAnimationWithDelay(SceneObject& rotationTarget, const Vec3& destination,
                                 const ITransformAnimationData* animationData, float startDelay,
                                 std::function<void()> onAnimationEnds) {
        StartAnimation(rotationTarget, destination, animationData, std::move(onAnimationEnds), 0, startDelay);
    }
    void ClearAllAnimations();  // calls nobody

protected:
    void Update() override;
    // Flights cut off here do not call back, so nothing may depend on the callback alone.
    void OnDestroy() override { ClearAllAnimations(); }

private:
    struct DelayedAnimation {
        // Shared, so Update can hold on to it while its arrival changes the list.
        std::shared_ptr<ITransformAnimation> animation;
        // The flight keeps its own time, which begins after the delay.
        float delay = 0, elapsedTime = 0;
    };
    std::vector<DelayedAnimation> _animations;
};
