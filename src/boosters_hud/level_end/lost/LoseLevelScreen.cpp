#include "boosters_hud/level_end/lost/LoseLevelScreen.h"

#include "boosters_hud/hud/panels/GoalsUi.h"
#include "economy/LivesSystem.h"
#include "ui/screens/UiButton.h"

REGISTER_COMPONENT(LoseLevelScreen);

void LoseLevelScreen::Init(const std::vector<GoalDefinition>& goalDefs, Call retryCallback, Call closeCallback) {
    _goals = goalDefs;
    _goalUI->Init(_goals);
    _retry->Init(std::move(retryCallback));
    _closeButton->Init(std::move(closeCallback));
    _infiniteLivesIcon->SetActive(_livesSystem->HasInfiniteLives());
}

void LoseLevelScreen::OnShow() { _goalUI->Show(); }
void LoseLevelScreen::Deinit() { _goalUI->Deinit(); }
