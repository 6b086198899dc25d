/*
 * Passes the goals to their panel and reports either that the animation ran to its end or that the
 * player tapped first.
 */
#include "hud/overlays/GoalsPresentationScreen.h"

#include "engine/animation/AwaitedEvents.h"
#include "engine/input/Input.h"
#include "hud/panels/GoalsUi.h"

REGISTER_COMPONENT(GoalsPresentationScreen);
AWAITS_EVENTS(GoalsPresentationScreen, "OnGoalsAnimationEnds");

void GoalsPresentationScreen::Init(std::vector<GoalDefinition>& goals, std::function<void()> onAnimationFinished,
                                   std::function<void()> onInput) {
    _onAnimationFinished = std::move(onAnimationFinished);
    _onInput = std::move(onInput);
    _goalsUI->Init(goals);
}

void GoalsPresentationScreen::OnShow() { _goalsUI->Show(); }
void GoalsPresentationScreen::OnRemove() { _goalsUI->Deinit(); }

void GoalsPresentationScreen::OnUpdate() {
    if (!Input::WasPointerReleased()) return;
    // Dropped before the tap is reported, so an animation event that comes later calls nobody.
    _onAnimationFinished = {};
    // Emptied before the call, so a second tap reports nothing.
    if (const auto onInput = std::exchange(_onInput, {})) onInput();
}

void GoalsPresentationScreen::OnGoalsAnimationEnds() {
    if (const auto onFinished = _onAnimationFinished) onFinished();
}
