#pragma once
#include "level/goals/GoalDefinition.h"
#include "ui/screens/UiScreen.h"

class GoalsUi;
class LivesSystem;
class UiButton;

// The level is lost: shows what was missing, and offers another try.
class LoseLevelScreen : public UiScreen {
public:
    using Call = std::function<void()>;

    void Init(const std::vector<GoalDefinition>& goalDefs, Call retryCallback, Call closeCallback);
    void Deinit();

    FIELDS_OF(UiScreen, _retry, _closeButton, _goalUI, _infiniteLivesIcon, _livesSystem)

protected:
    void OnShow() override;
    void OnRemove() override { Deinit(); }

private:
    Link<UiButton> _retry, _closeButton;
    Link<GoalsUi> _goalUI;
    Link<SceneObject> _infiniteLivesIcon;
    Link<LivesSystem> _livesSystem;
    std::vector<GoalDefinition> _goals;  // as they are shown
};
