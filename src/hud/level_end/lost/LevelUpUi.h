#pragma once
#include "ui/screens/UiScreen.h"

class Animator;
class Label;

// The player rose a level. It can be left after a moment.
class LevelUpUi : public UiScreen {
public:
    void Init(int level);
    void OnContinueButton();
    Subject<>& OnContinueButtonEvent() { return _onContinueButtonEvent; }

    FIELDS_OF(UiScreen, _animator, _levelLbl, _waitTime)
    METHODS(OnContinueButton)

private:
    Link<Animator> _animator;
    Link<Label> _levelLbl;
    float _waitTime = 1;
    Subject<> _onContinueButtonEvent;
    bool _continueButtonEnable = false;
};
