/*
 * Plays tweens and nested animations on one timeline, forwards to show something and backwards to
 * hide it. The play methods hand each part its own delay and then let it run by itself, while
 * Update here watches until no part is running. Arrive then tells the listeners and loops, rests
 * or hides. The immediate methods put the parts straight into a state and raise no arrival event
 * of this animation.
 */
#include "presentation/tweens/MBTweenAnimation.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenAnimation);

void MBTweenAnimation::Awake() {
    if (playOnAwake)
        SetEndState(0);
    else
        SetEnabled(_isAnimationRunning);  // it may have been sent on its way before
    _isReady = true;
}

bool MBTweenAnimation::IsInBeginState() const {
    // With both lists empty this is true, as nothing contradicts it.
    return std::ranges::all_of(tweens, [](const TweenEntry& entry) { return entry.tween->IsInBeginState(); }) &&
           std::ranges::all_of(animations, [](const auto& entry) { return entry.animation->IsInBeginState(); });
}

bool MBTweenAnimation::IsInEndState() const {
    // A hidden root rules out the end state, wherever the tweens stand.
    if (rootToDeactivate && !rootToDeactivate->IsActive()) return false;
    return std::ranges::all_of(tweens, [](const TweenEntry& entry) { return entry.tween->IsInEndState(); }) &&
           std::ranges::all_of(animations, [](const auto& entry) { return entry.animation->IsInEndState(); });
}

// --- played

void MBTweenAnimation::SetEndState(float delay) {
    Show(true);
    // When sorting is on, the latest tween jumps to its begin state first and the earliest last.
    // If two of them move the same property, the begin value of the earliest is the one that
    // stands.
    Sort(true);
    for (const TweenEntry& entry : tweens) {
        if (!entry.tween->smooth) entry.tween->SetBeginStateImmediately();
        // Only the delay is scaled here, since the tween multiplies its duration by its own
        // durationScale.
        entry.tween->SetEndState((entry.delay + delay) * durationScale, entry.tween->duration);
    }
    for (const AnimationEntry& entry : animations) {
        // This jump hides what the nested animation shows, and the play after it shows it again.
        entry.animation->SetBeginStateImmediately();
        entry.animation->SetEndState((entry.delay + delay) * durationScale);
    }
    Run(true);
}

// What ended last starts first.
void MBTweenAnimation::SetBeginState(float delay) {
    if (rootToDeactivate) rootToDeactivate->SetActive(true);
    Sort(false);
    for (const auto& [tween, tweenDelay, isForwardOnlyTween] : tweens) {
        // Such a tween takes no time backwards, so Total leaves it out of the reverse duration
        // too.
        if (isForwardOnlyTween) {
            tween->SetBeginStateImmediately();
            continue;
        }
        if (!tween->smooth) tween->SetEndStateImmediately();
        // The timeline is mirrored: with a total of 1 and scales of 1, a tween with delay 0.2 and
        // duration 0.3 ends at 0.5 and so waits 0.5 before it goes back.
        const float end = durationScale * tweenDelay + tween->duration * tween->durationScale;
        tween->SetBeginState(TotalReverseDuration() - end + durationScale * delay, tween->duration);
    }
    for (const auto& [animation, animationDelay] : animations) {
        animation->SetEndStateImmediately();
        const float end = durationScale * animationDelay + animation->TotalDuration();
        animation->SetBeginState(TotalDuration() - end + durationScale * delay);
    }
    Run(true);
}

void MBTweenAnimation::Update() {
    // This comes first because Pause disables the tweens, which HasArrived would take for an
    // arrival.
    if (isPaused) return;
    if (!_isAnimationRunning) return SetEnabled(false);
    if (HasArrived()) Arrive();
}

bool MBTweenAnimation::HasArrived() const {
    // A tween that is still waiting out its delay is enabled, so it counts as on its way.
    return std::ranges::none_of(tweens, [](const TweenEntry& entry) { return entry.tween->IsEnabled(); }) &&
           std::ranges::none_of(animations, [](const auto& entry) { return entry.animation->IsAnimationRunning(); });
}

void MBTweenAnimation::Arrive() {
    // Cleared before the events go out, so that a listener which starts a new pass sets it again
    // and the check below sees that.
    _isAnimationRunning = false;
    if (IsInBeginState()) {
        OnBeginStateSet.Emit();
        if (looping == LoopType::PingPong) return SetEndState(0);
        // Loop repeats the same direction, here from the end state back once more, while PingPong
        // turns round.
        if (looping == LoopType::Loop) return SetBeginState(0);
        if (!_isAnimationRunning) Show(false);  // nobody has sent it on again
    } else if (IsInEndState()) {
        OnEndStateSet.Emit();
        if (looping == LoopType::PingPong) return SetBeginState(0);
        if (looping == LoopType::Loop) return SetEndState(0);
    }
}

// --- at once

void MBTweenAnimation::SetBeginStateImmediately() {
    Sort(true);
    for (const TweenEntry& entry : tweens) entry.tween->SetBeginStateImmediately();
    for (const AnimationEntry& entry : animations) entry.animation->SetBeginStateImmediately();
    Show(false);
    Run(false);
}

void MBTweenAnimation::SetEndStateImmediately() {
    Show(true);
    Sort(true);
    for (const TweenEntry& entry : tweens) entry.tween->SetEndStateImmediately();
    for (const AnimationEntry& entry : animations) entry.animation->SetEndStateImmediately();
    Run(false);
}

void MBTweenAnimation::Pause() {
    for (const TweenEntry& entry : tweens) entry.tween->Stop();
    isPaused = true;
}

void MBTweenAnimation::Unpause() {
    for (const TweenEntry& entry : tweens) entry.tween->Resume();
    isPaused = false;
}

// --- its parts

void MBTweenAnimation::Show(bool isShown) {
    if (rootToDeactivate) rootToDeactivate->SetActive(isShown);
    for (const auto& renderer : renderersToDeactivate) renderer->SetEnabled(isShown);
    for (const auto& object : additionalsToDeactivate) object->SetActive(isShown);
}

void MBTweenAnimation::Sort(bool latestFirst) {
    if (!needSortTweens) return;
    // This reorders the stored list itself, and tweens with equal delays may come out in any
    // order.
    std::ranges::sort(tweens, [latestFirst](const TweenEntry& a, const TweenEntry& b) {
        return latestFirst ? a.delay > b.delay : a.delay < b.delay;
    });
}

void MBTweenAnimation::Run(bool isRunning) {
    _isAnimationRunning = isRunning;
    SetEnabled(isRunning);
}

float MBTweenAnimation::Total(bool isReverse) const {
    // The result is kept from the first call on, and a value below zero means that there is none
    // yet.
    if (totalDuration >= 0) return totalDuration;
    float total = 0;
    for (const TweenEntry& entry : tweens)
        if (!isReverse || !entry.isForwardOnlyTween)
            total = std::max(total, entry.tween->duration * entry.tween->durationScale + durationScale * entry.delay);
    for (const auto& [animation, delay] : animations)
        if (animation->TotalDuration() + delay > total) total = animation->TotalDuration() + durationScale * delay;
    return totalDuration = total;
}

void MBTweenAnimation::SetDurationScale(float scale) {
    durationScale = scale;
    for (const TweenEntry& entry : tweens)
        if (entry.tween) entry.tween->durationScale = scale;
    for (const AnimationEntry& entry : animations) entry.animation->SetDurationScale(scale);
}

REGISTER_COMPONENT(MBTweenAnimationComposite);
}  // namespace MBTweens
