#include "level/flow/GameplayPresentationController.h"

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "hud/overlays/GoalsPresentationScreen.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "ui/main_screen/GameplayCommandQueue.h"
#include "ui/screens/UiSystem.h"

GameplayPresentationController::GameplayPresentationController(LevelsBasedGameplay& gameplay,
                                                               GameplayStateVariable& gameplayState,
                                                               CommandQueue::GameplayCommandQueue& commandQueue)
    : _gameplay(gameplay),
      _gameplayStateVariable(gameplayState),
      _commandQueue(commandQueue),
      _preLevelBoostersSystem(ServiceLocator::GetService<PrelevelBoostersSystem>()) {}

void GameplayPresentationController::StartPresentation(bool showGoalsUi, std::function<void()> finishCallback) {
    _finishCallback = std::move(finishCallback);
    if (!showGoalsUi) return ExecuteCommands();
    _areGoalsShown = true;
    const auto* screen = UiSystem::ShowScreen<GoalsPresentationScreen>([this](GoalsPresentationScreen& goals) {
        goals.Init(
            _gameplay.GoalsSystem().CurrentGoals(), [this] { CloseGoalsAndShowPreLevelShooter(); },
            [this] { InstantCloseGoalsAndShowPreLevelBoosters(); });
    });
    _gameplayStateVariable.State.Set(GameplayState::ShowingGoals);
    if (!screen) ExecuteCommands();
}

// A tap may come in the frame in which the animation ends: the level begins once.
void GameplayPresentationController::CloseGoalsAndShowPreLevelShooter() {
    if (std::exchange(_areGoalsShown, false))
        UiSystem::CloseScreen<GoalsPresentationScreen>([this] { ExecuteCommands(); });
}

void GameplayPresentationController::InstantCloseGoalsAndShowPreLevelBoosters() {
    if (!std::exchange(_areGoalsShown, false)) return;
    UiSystem::InstantCloseScreen<GoalsPresentationScreen>();
    ExecuteCommands();
}

void GameplayPresentationController::ExecuteCommands() {
    _commandQueue.ExecuteCommandsRoutine([this] { ShowPreLevelBoosters(); });
}

void GameplayPresentationController::ShowPreLevelBoosters() {
    _gameplayStateVariable.State.Set(GameplayState::ShowingPreLevelBoosters);
    if (_preLevelBoostersSystem && _preLevelBoostersSystem->AreSelectedBoosters())
        Log::Missing("PrelevelBoosterPresentation");
    if (_finishCallback) _finishCallback();
}
