/*
 * Turns a press of Escape, on a window that has a back key, into the quit popup or a step back.
 * OpenQuitPopup is tried first, and only its false lets Window::StepBack run.
 */
#include "ui/screens/AndroidBackButtonHandler.h"

#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "hud/HudController.h"
#include "hud/settings/GameplaySettingsController.h"
#include "hud/settings/RetryQuitLevelPopup.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(AndroidBackButtonHandler);

void AndroidBackButtonHandler::Update() {
    if (!Window::HasBackKey() || !Input::WasKeyPressed("Escape")) return;
    if (!OpenQuitPopup()) Window::StepBack();
}

bool AndroidBackButtonHandler::OpenQuitPopup() const {
    if (_gameplayState->State.Get() != GameplayState::Playing) return false;
    // With the popup already on top, another press steps back instead of opening it twice.
    if (UiSystem::IsTopScreen<RetryQuitLevelPopup>()) return false;
    const auto* gameplay = World::FindFirst<LevelsBasedGameplay>();
    if (!gameplay) return false;
    gameplay->HudController().GameplaySettingsController().OpenQuitPopup();
    return true;
}
