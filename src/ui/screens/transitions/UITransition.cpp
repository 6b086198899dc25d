#include "ui/screens/transitions/UITransition.h"

#include "engine/base/Guard.h"

// A transition that can't be played takes no time: the screen comes and goes without it.
void UITransition::Transtion(std::function<void()> onTransitionFinished) {
    _onTransitionFinished = std::move(onTransitionFinished);
    Guard("a transition of " + _screen->Owner().Path(), [this] {
        if (_mode == Emode::In)
            _def->PerformTransitionIn(*_screen);
        else
            _def->PerformTransitionOut(*_screen);
        _remainingTime = _def->Duration();
    });
}

void UITransition::Update(float deltaTime) {
    if (_hasFinished) return;
    _remainingTime -= deltaTime;
    if (_screen) Guard("a transition", [this] { _def->ApplyTransition(_remainingTime, *_screen); });
    if (_remainingTime <= 0 || !_screen) Finish();
}

void UITransition::ForceEnd() {
    if (_hasFinished) return;
    if (_screen) Guard("a transition", [this] { _def->ApplyTransition(0, *_screen); });
    Finish();
}

// What it calls may begin others and move this one.
void UITransition::Finish() {
    _hasFinished = true;
    const auto finished = std::move(_onTransitionFinished);
    finished();
}
