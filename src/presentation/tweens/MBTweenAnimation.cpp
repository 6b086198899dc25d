#include "presentation/tweens/MBTweenAnimation.h"

namespace MBTweens {

REGISTER_COMPONENT(MBTweenAnimation);

bool MBTweenAnimation::IsInBeginState() const {
    return std::all_of(tweens.begin(), tweens.end(), [](const auto& entry) { return entry.tween->IsInBeginState(); });
}

bool MBTweenAnimation::IsInEndState() const {
    if (rootToDeactivate && !rootToDeactivate->IsActive()) return false;
    return std::all_of(tweens.begin(), tweens.end(), [](const auto& entry) { return entry.tween->IsInEndState(); });
}

void MBTweenAnimation::SetEndState(float delay) {
    ActivateRoot(true);
    for (const TweenEntry& entry : tweens) {
        entry.tween->SetBeginStateImmediately();
        entry.tween->SetEndState(entry.delay + delay, entry.tween->duration);
    }
    Run(true);
}

// What ended last starts first.
void MBTweenAnimation::SetBeginState(float delay) {
    ActivateRoot(true);
    const float total = TotalDuration();
    for (const TweenEntry& entry : tweens) {
        entry.tween->SetEndStateImmediately();
        entry.tween->SetBeginState(total - (entry.delay + entry.tween->duration) + delay, entry.tween->duration);
    }
    Run(true);
}

void MBTweenAnimation::SetBeginStateImmediately() {
    for (const TweenEntry& entry : tweens) entry.tween->SetBeginStateImmediately();
    ActivateRoot(false);
    Run(false);
}

void MBTweenAnimation::SetEndStateImmediately() {
    ActivateRoot(true);
    for (const TweenEntry& entry : tweens) entry.tween->SetEndStateImmediately();
    Run(false);
}

void MBTweenAnimation::Update() {
    if (!_isAnimationRunning) return SetEnabled(false);
    for (const TweenEntry& entry : tweens)
        if (entry.tween->IsEnabled()) return;
    _isAnimationRunning = false;
    if (IsInBeginState()) {
        _onBeginStateSet.Emit();
        if (!_isAnimationRunning) ActivateRoot(false);
    } else if (IsInEndState()) {
        _onEndStateSet.Emit();
    }
}

void MBTweenAnimation::ActivateRoot(bool active) {
    if (rootToDeactivate) rootToDeactivate->SetActive(active);
}

void MBTweenAnimation::Run(bool isRunning) {
    _isAnimationRunning = isRunning;
    SetEnabled(isRunning);
}

float MBTweenAnimation::TotalDuration() const {
    float total = 0;
    for (const TweenEntry& entry : tweens) total = std::max(total, entry.delay + entry.tween->duration);
    return total;
}

}  // namespace MBTweens
