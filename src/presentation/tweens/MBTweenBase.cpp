/*
 * Moves a clock forwards or backwards and passes the eased result to UpdateTweenWithFactor, where
 * a subclass applies it to a property. Play sets up a pass and enables the component, Update waits
 * out the delay and advances the clock, and Arrive ends the pass and starts the next if it loops.
 * Jump goes to either state without a pass.
 */
#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

// One that was sent on its way while its object slept goes on.
void MBTweenBase::Awake() {
    // The multiplier is 0 until the first Play or Jump, so a tween that was never sent is disabled
    // here.
    if (!playOnAwake) return SetEnabled(IsEnabled() && timeStepMultiplier != 0);
    SetBeginStateImmediately();
    SetEndState();
}

// A tween without length is where it was last sent.
bool MBTweenBase::IsInBeginState() const { return !IsEnabled() && timeStepMultiplier <= 0 && currentTime <= 0; }
// Stopped halfway, a tween is in neither state.
bool MBTweenBase::IsInEndState() const { return !IsEnabled() && timeStepMultiplier > 0 && currentTime >= Length(); }

void MBTweenBase::ForgetArrivalEvents() {
    OnEndStateSet.Clear();
    OnBeginStateSet.Clear();
}

// --- on its way

void MBTweenBase::SetEndState(float newDelay, float newDuration) {
    Play(1, newDelay, newDuration);
    OnEndStateSetStarted.Emit();
}

void MBTweenBase::SetBeginState(float newDelay, float newDuration) {
    Play(-1, newDelay, newDuration);
    OnBeginStateSetStarted.Emit();
}

void MBTweenBase::Play(int direction, float newDelay, float newDuration) {
    selectedDelay = newDelay;
    duration = newDuration;
    // Read before SetEnabled, because GetStartFactor tells a resting tween from a running one by
    // that flag.
    tweenFactor = GetStartFactor(direction < 0);
    SetEnabled(true);
    currentTime = tweenFactor * Length();
    currentDelay = 0;
    timeStepMultiplier = direction;
    SetCurrentCurve(direction < 0);
}

float MBTweenBase::GetStartFactor(bool startFactor) const {
    if (!IsEnabled() || timeStepMultiplier == 0) return GetTweenFactor(GetFactor(startFactor));
    return duration > 0 ? currentTime / duration : float(startFactor);
}

float MBTweenBase::GetTweenFactor(float relativeTime) const {
    switch (easingMethod) {
        case EasingMethod::EaseIn: return Easing::EaseIn(relativeTime, easingType);
        case EasingMethod::EaseOut: return Easing::EaseOut(relativeTime, easingType);
        case EasingMethod::EaseInOut: return Easing::EaseInOut(relativeTime, easingType);
        case EasingMethod::Curve:
        // No curve is chosen before the first Play or Jump, and until then the time passes through
        // unchanged.
        case EasingMethod::DoubleCurve: return currentCurve ? currentCurve->Evaluate(relativeTime) : relativeTime;
        case EasingMethod::None: break;
    }
    return relativeTime;
}

void MBTweenBase::SetCurrentCurve(bool isBeginState) {
    if (easingMethod == EasingMethod::Curve) currentCurve = &curve;
    if (easingMethod == EasingMethod::DoubleCurve) currentCurve = isBeginState ? &beginStateCurve : &endStateCurve;
}

void MBTweenBase::Update() {
    const float passed = GetDeltaTime();
    currentDelay += passed;
    if (currentDelay < selectedDelay) return;
    currentTime += passed * float(timeStepMultiplier);
    const bool isForward = timeStepMultiplier > 0;
    if (isForward ? currentTime > Length() : currentTime < 0)
        Arrive();
    else
        tweenFactor = GetTweenFactor(Length() > 0 ? currentTime / Length() : float(isForward));
    // This also writes the last value after Arrive, so the listeners called there run before that
    // write.
    UpdateTweenWithFactor(tweenFactor);
}

void MBTweenBase::Arrive() {
    const bool isAtEnd = timeStepMultiplier > 0;
    tweenFactor = GetTweenFactor(isAtEnd);
    // Disabled before the callbacks, so that a pass started by one of them stays enabled.
    SetEnabled(false);
    currentTime = isAtEnd ? Length() : 0;
    // Called through a copy, as the action may replace OnCompleteAction while it runs.
    if (const auto complete = OnCompleteAction) complete();

    if (looping == LoopType::None)
        (isAtEnd ? OnEndStateSet : OnBeginStateSet).Emit();
    else if (isAtEnd == (looping == LoopType::Loop))
        SetEndState();
    else
        SetBeginState();
}

// --- at once

void MBTweenBase::SetBeginStateImmediately() {
    Jump(-1);
    OnBeginStateSetStarted.Emit();
}

void MBTweenBase::SetEndStateImmediately() {
    Jump(1);
    OnEndStateSetStarted.Emit();
}

void MBTweenBase::Jump(int direction) {
    SetCurrentCurve(direction < 0);
    timeStepMultiplier = direction;
    tweenFactor = float(direction > 0);
    currentTime = tweenFactor * Length();
    UpdateTweenWithFactor(GetTweenFactor(tweenFactor));
    SetEnabled(false);
}

}  // namespace MBTweens
