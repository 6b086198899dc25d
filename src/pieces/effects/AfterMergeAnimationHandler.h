/*
 * Connects one animation of an animator to three callbacks: two for named events within it and one
 * for its end.
 */
#pragma once
#include <functional>

#include "presentation/animation/AnimatorWrapper.h"

// Plays what a piece shows after a merge, and calls at its moments.
class AfterMergeAnimationHandler : public IAnimationEventListener {
public:
    using Callback = std::function<void()>;
    // Must match the event names that the animation sends; other names are ignored.
    static constexpr const char* EventLaunchExplosion = "launch_explosion";
    static constexpr const char* EventRotationFinish = "rotation_finish";

    explicit AfterMergeAnimationHandler(AnimatorWrapper& animatorWrapper) : _animatorWrapper(animatorWrapper) {}

    void Play(Callback explosionEvent, Callback rotationFinish, Callback animationEndCallback);

    void HandleAnimationEvent(int animStateHash, const std::string& eventName) override;
    void HandleAnimationEnd(int stateNameHash) override;

private:
    static constexpr AnimatorName AnimationMergeAfter = "AfterMerge";

    // Held by reference, so the wrapper has to outlive this handler.
    AnimatorWrapper& _animatorWrapper;
    Callback _animationEndCallback, _explosionEvent, _rotationFinish;
};
