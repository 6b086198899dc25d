/*
 * Moves a screen's alpha between two ends by the share of time passed.
 */
#include "ui/screens/transitions/UiTransitionDefFade.h"

#include "engine/assets/Assets.h"
#include "ui/screens/UiScreen.h"

REGISTER_ASSET(UiTransitionDefFade);

void UiTransitionDefFade::Fade(UiScreen& screen, float from, float to) {
    _alphaFrom = from;
    _alphaTo = to;
    // The start alpha is set here, so the screen needn't wait for the first ApplyTransition.
    screen.SetAlpha(from);
}

void UiTransitionDefFade::ApplyTransition(float remainingTime, UiScreen& screen) {
    screen.SetAlpha(glm::mix(_alphaFrom, _alphaTo, PassedShare(remainingTime)));
}
