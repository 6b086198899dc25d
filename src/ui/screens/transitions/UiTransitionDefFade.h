/*
 * Fades a screen: performing a transition picks the two alphas, and ApplyTransition then mixes
 * them by the time left.
 */
#pragma once
#include "ui/screens/transitions/UiTransitionDef.h"

// The screen fades in and out.
class UiTransitionDefFade : public UiTransitionDef {
public:
    void PerformTransitionIn(UiScreen& screen) override { Fade(screen, 0, 1); }
    void PerformTransitionOut(UiScreen& screen) override { Fade(screen, 1, 0); }
    void ApplyTransition(float remainingTime, UiScreen& screen) override;

    FIELDS_OF(UiTransitionDef)

private:
    void Fade(UiScreen& screen, float from, float to);

    // The ends of the latest transition performed; fading out swaps them to 1 and 0.
    float _alphaFrom = 0, _alphaTo = 1;
};
