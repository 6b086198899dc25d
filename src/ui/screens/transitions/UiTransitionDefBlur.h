#pragma once
#include "ui/screens/transitions/UiTransitionDef.h"

// A blur background goes from sharp to soft, and back.
class UiTransitionDefBlur : public UiTransitionDef {
public:
    void PerformTransitionIn(UiScreen&) override { Blur(0, 1); }
    void PerformTransitionOut(UiScreen&) override { Blur(1, 0); }
    void ApplyTransition(float remainingTime, UiScreen& screen) override;

    FIELDS_OF(UiTransitionDef)

private:
    void Blur(float from, float to);

    float _blurFrom = 0, _blurTo = 1;
};
