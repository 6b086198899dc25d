/*
 * Mixes a screen's blur between two ends by the share of time passed; performing a transition sets
 * the ends first.
 */
#include "ui/screens/transitions/UiTransitionDefBlur.h"

#include "engine/assets/Assets.h"
#include "ui/screens/backgrounds/UIScreenBlurBackground.h"

REGISTER_ASSET(UiTransitionDefBlur);

void UiTransitionDefBlur::Blur(float from, float to) {
    _blurFrom = from;
    _blurTo = to;
}

void UiTransitionDefBlur::ApplyTransition(float remainingTime, UiScreen& screen) {
    const float blur = glm::mix(_blurFrom, _blurTo, PassedShare(remainingTime));
    // The reference cast throws std::bad_cast for a screen that is no blur background.
    dynamic_cast<UIScreenBlurBackground&>(screen).SetBlur(blur);
}
