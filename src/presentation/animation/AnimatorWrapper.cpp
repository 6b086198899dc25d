/*
 * Keeps one listener for each state hash and passes it the events and the end of that state.
 * Playing or triggering first enables the animator, because an idle state may have put it to
 * sleep.
 */
#include "presentation/animation/AnimatorWrapper.h"

REGISTER_COMPONENT(AnimatorWrapper);

void AnimatorWrapper::Awake() { _animator = Owner().GetComponent<Animator>(); }

void AnimatorWrapper::PlayAnimation(AnimatorName state, IAnimationEventListener* listener) {
    // Without a new listener, an earlier one for this state stays registered.
    if (listener) _animationEventListeners[state.hash] = listener;
    _animator->SetEnabled(true);
    _animator->Play(state);
}

void AnimatorWrapper::SetTrigger(AnimatorName trigger) {
    _animator->SetEnabled(true);
    _animator->SetTrigger(trigger);
}

// Forgotten first: what it does now may play the same state again.
void AnimatorWrapper::OnAnimationEnd(int animStateHash) {
    const auto listener = _animationEventListeners.extract(animStateHash);
    if (listener) listener.mapped()->HandleAnimationEnd(animStateHash);
}

void AnimatorWrapper::OnAnimationEvent(const std::string& eventName) {
    // The event doesn't name its state, so the current one is taken; without a listener the event
    // is dropped.
    const int state = _animator->CurrentState().nameHash;
    const auto listener = _animationEventListeners.find(state);
    if (listener != _animationEventListeners.end()) listener->second->HandleAnimationEvent(state, eventName);
}
