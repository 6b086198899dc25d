/*
 * Fills the screen with goals, buttons and the infinite lives icon before it is shown.
 */
#include "hud/level_end/lost/LoseLevelScreen.h"

#include "economy/currencies/LivesSystem.h"
#include "hud/panels/GoalsUi.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(LoseLevelScreen);

void LoseLevelScreen::Init(const std::vector<GoalDefinition>& goalDefs, Call retryCallback, Call closeCallback) {
    // The panel is given this copy, so the caller's list needn't outlive the call.
    _goals = goalDefs;
    _goalUI->Init(_goals);
    _retry->Init(std::move(retryCallback));
    _closeButton->Init(std::move(closeCallback));
    _infiniteLivesIcon->SetActive(_livesSystem->HasInfiniteLives());
}

void LoseLevelScreen::OnShow() { _goalUI->Show(); }
void LoseLevelScreen::Deinit() { _goalUI->Deinit(); }
