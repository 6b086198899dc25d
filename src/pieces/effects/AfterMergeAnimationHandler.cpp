/*
 * Starts the after-merge animation and passes its named events and its end on to the callbacks
 * from Play. A new Play replaces all three.
 */
#include "pieces/effects/AfterMergeAnimationHandler.h"

void AfterMergeAnimationHandler::Play(Callback explosionEvent, Callback rotationFinish, Callback animationEndCallback) {
    _explosionEvent = std::move(explosionEvent);
    _rotationFinish = std::move(rotationFinish);
    _animationEndCallback = std::move(animationEndCallback);
    _animatorWrapper.PlayAnimation(AnimationMergeAfter, this);
}

void AfterMergeAnimationHandler::HandleAnimationEvent(int, const std::string& eventName) {
    // A copy is called, so the callback may itself call Play.
    const Callback callback = eventName == EventLaunchExplosion  ? _explosionEvent
                              : eventName == EventRotationFinish ? _rotationFinish
                                                                 : nullptr;
    if (callback) callback();
}

void AfterMergeAnimationHandler::HandleAnimationEnd(int stateNameHash) {
    if (stateNameHash != AnimationMergeAfter.hash) return;
    // Taken out before the call, so it runs at most once for each Play.
    if (const Callback callback = std::exchange(_animationEndCallback, nullptr)) callback();
}
