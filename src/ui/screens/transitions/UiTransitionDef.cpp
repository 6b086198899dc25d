/*
 * Turns the time left into progress: 0.5 of 2 seconds gives 0.75.
 */
#include "ui/screens/transitions/UiTransitionDef.h"

float UiTransitionDef::PassedShare(float remainingTime) const {
    // Without a duration the transition counts as done, and nothing is divided by zero.
    return Duration() > 0 ? Clamp01((Duration() - remainingTime) / Duration()) : 1;
}
