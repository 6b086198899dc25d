#pragma once
#include "ui/screens/UiScreen.h"

// Cheers the player on when one goal is left.
class LastGoalScreen : public UiScreen {
public:
    void Init(std::function<void()> onAnimationFinished) { _onAnimationFinished = std::move(onAnimationFinished); }

    FIELDS_OF(UiScreen)
    METHODS(OnLastMovesAnimationEnds)

private:
    void OnLastMovesAnimationEnds() {  // called by its animation
        if (const auto onFinished = _onAnimationFinished) onFinished();
    }

    std::function<void()> _onAnimationFinished;
};
