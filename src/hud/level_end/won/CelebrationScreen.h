#pragma once
#include "ui/screens/UiScreen.h"

// The party right after the last goal is reached.
class CelebrationScreen : public UiScreen {
public:
    void Init(std::function<void()> onAnimationEnds) { _onAnimationEnds = std::move(onAnimationEnds); }

    FIELDS_OF(UiScreen)
    METHODS(OnAnimationCelebrationEnds)

protected:
    void OnShow() override;

private:
    void OnAnimationCelebrationEnds();  // called by its animation

    std::function<void()> _onAnimationEnds;
};
