#pragma once
#include "ui/screens/transitions/UiTransitionDef.h"

class Animator;

// The screen's own animator brings it in with its first clip and takes it out with its last one.
class UiTransitionDefAnimation : public UiTransitionDef {
public:
    void PerformTransitionIn(UiScreen& screen) override { Play(screen, _showTrigger); }
    void PerformTransitionOut(UiScreen& screen) override { Play(screen, _hideTrigger); }
    void ApplyTransition(float, UiScreen&) override {}

    FIELDS_OF(UiTransitionDef, _showTrigger, _hideTrigger)

private:
    void Play(UiScreen& screen, const std::string& trigger);

    std::string _showTrigger, _hideTrigger;
    Ref<Animator> _animator;
};
