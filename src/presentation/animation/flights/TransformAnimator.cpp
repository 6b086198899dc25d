/*
 * Runs flights on its owner, each after its own delay, and drops them once they arrive.
 * StartAnimation initialises a flight at once, so its start is fixed before the delay begins.
 * Update waits out the delay and then drives the flight until it is finished.
 */
#include "presentation/animation/flights/TransformAnimator.h"

#include "presentation/animation/flights/AnimationFactory.h"
#include "presentation/animation/flights/ITransformAnimation.h"

REGISTER_COMPONENT(TransformAnimator);

TransformAnimator::TransformAnimator() = default;
TransformAnimator::~TransformAnimator() = default;

void TransformAnimator::StartAnimation(SceneObject& rotationTarget, const Vec3& destination,
                                       const ITransformAnimationData* animationData,
                                       std::function<void()> onAnimationEnds, float extraTime, float delay) {
    std::shared_ptr<ITransformAnimation> animation = AnimationFactory::CreateAnimation(animationData);
    if (!animation) {
        Log::Warning(Owner().Path() + " has no flight data");
        Owner().SetLocalPosition(destination);
        // Called before StartAnimation returns, unlike the callback of a real flight.
        if (onAnimationEnds) onAnimationEnds();
        return;
    }
    animation->Init(Owner(), rotationTarget, destination, extraTime, std::move(onAnimationEnds));
    _animations.push_back({std::move(animation), delay});
}

void TransformAnimator::ClearAllAnimations() { _animations.clear(); }

// An arrival may start new flights, or clear all of them.
void TransformAnimator::Update() {
    // Goes backwards, so removing the current entry shifts none that are still to be visited.
    for (std::size_t i = _animations.size(); i-- > 0;) {
        if (i >= _animations.size()) continue;
        DelayedAnimation& entry = _animations[i];
        entry.elapsedTime += Clock::Delta();
        if (entry.elapsedTime <= entry.delay) continue;
        // The copy keeps the flight alive if its arrival clears the list. Leave entry alone after
        // the flight's Update, as the list may have moved.
        const std::shared_ptr<ITransformAnimation> animation = entry.animation;
        animation->Update();
        // Found by identity, since the index may no longer fit.
        if (animation->IsFinished())
            std::erase_if(_animations, [&](const DelayedAnimation& a) { return a.animation == animation; });
    }
}
