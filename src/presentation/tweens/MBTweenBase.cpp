#include "presentation/tweens/MBTweenBase.h"

namespace MBTweens {

void MBTweenBase::Awake() {
    if (!playOnAwake) return SetEnabled(false);
    SetBeginStateImmediately();
    SetEndState(delay, duration);
}

void MBTweenBase::Play(int direction, float newDelay, float newDuration) {
    const float start = IsEnabled() ? _currentTime / duration : direction > 0 ? 0 : 1;
    _selectedDelay = newDelay;
    duration = newDuration;
    _currentTime = start * duration;
    _currentDelay = 0;
    _timeStepMultiplier = direction;
    SetEnabled(true);
}

void MBTweenBase::Jump(int direction) {
    _timeStepMultiplier = direction;
    _currentTime = direction > 0 ? duration : 0;
    UpdateTweenWithFactor(direction > 0 ? 1 : 0);
    SetEnabled(false);
}

void MBTweenBase::Update() {
    _currentDelay += Clock::Delta();
    if (_currentDelay < _selectedDelay) return;
    _currentTime += Clock::Delta() * float(_timeStepMultiplier);
    const bool hasArrived = _timeStepMultiplier > 0 ? _currentTime > duration : _currentTime < 0;
    if (hasArrived) Arrive();
    UpdateTweenWithFactor(duration > 0 ? _currentTime / duration : float(_timeStepMultiplier > 0));
}

void MBTweenBase::Arrive() {
    _currentTime = _timeStepMultiplier > 0 ? duration : 0;
    SetEnabled(false);
    if (looping == LoopType::Loop) Play(_timeStepMultiplier, delay, duration);
    if (looping == LoopType::PingPong) Play(-_timeStepMultiplier, delay, duration);
}

}  // namespace MBTweens
