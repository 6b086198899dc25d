#pragma once
#include "ui/screens/UiScreen.h"

class GoalsUi;
struct GoalDefinition;

// Shows what a level asks for, before its first shot. A tap skips it.
class GoalsPresentationScreen : public UiScreen {
public:
    void Init(std::vector<GoalDefinition>& goals, std::function<void()> onAnimationFinished,
              std::function<void()> onInput);

    FIELDS_OF(UiScreen, _goalsUI)
    METHODS(OnGoalsAnimationEnds)

protected:
    void OnUpdate() override;
    void OnShow() override;
    void OnRemove() override;

private:
    void OnGoalsAnimationEnds();  // called by its animation

    Link<GoalsUi> _goalsUI;
    std::function<void()> _onAnimationFinished, _onInput;
};
