/*
 * Shows the level reached and drops taps on the continue button until _waitTime has passed, so an
 * early one emits nothing.
 */
#include "hud/level_end/lost/LevelUpUi.h"

#include "engine/animation/Animator.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/graphics/Label.h"

REGISTER_COMPONENT(LevelUpUi);

void LevelUpUi::Init(int level) {
    _levelLbl->SetText(fmt::to_string(level));
    _continueButtonEnable = false;
    CallAfter(*this, _waitTime, [this] { _continueButtonEnable = true; });
}

void LevelUpUi::OnContinueButton() {
    if (_continueButtonEnable) _onContinueButtonEvent.Emit();
}
