#pragma once
#include <unordered_map>

#include "engine/animation/Animator.h"

// Wants to hear what happens in one state of an animator.
class IAnimationEventListener {
public:
    virtual void HandleAnimationEnd(int animStateHash) = 0;
    virtual void HandleAnimationEvent(int animStateHash, const std::string& eventName) = 0;

protected:
    ~IAnimationEventListener() = default;
};

// Plays the states of the animator beside it, and tells one listener a state about its events and its end.
class AnimatorWrapper : public Component {
public:
    // The listener must live until it hears of the end, or until another one takes its place.
    void PlayAnimation(AnimatorName state, IAnimationEventListener* listener = nullptr);
    void SetTrigger(AnimatorName trigger);
    void OnAnimationEnd(int animStateHash);
    void OnAnimationEvent(const std::string& eventName);

    FIELDS()
    METHODS(OnAnimationEvent)

protected:
    void Awake() override;

private:
    Animator* _animator = nullptr;
    std::unordered_map<int, IAnimationEventListener*> _animationEventListeners;
};
