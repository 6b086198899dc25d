#include "level/flow/GameplayPresentationController.h"

#include "boosters/prelevel/PrelevelBoosterPresentation.h"
#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/services/ServiceLocator.h"
#include "engine/ui/Interface.h"
#include "hud/HudController.h"
#include "hud/overlays/GoalsPresentationScreen.h"
#include "hud/panels/MovesUiController.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/goals/GoalsSystem.h"
#include "presentation/camera/RigCameraController.h"
#include "shooter/launcher/Shooter.h"
#include "shooter/launcher/TubeShooterAnimationHandler.h"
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
    const auto* screen =
        _preLevelBoostersSystem && _preLevelBoostersSystem->AreSelectedBoosters()
            ? UiSystem::ShowScreen<PrelevelBoosterPresentation>([this](PrelevelBoosterPresentation& presentation) {
                  presentation.Init(GetBoosterSlotInfos(), PlaceOfLauncher(),
                                    [this] { CloseBoosterPresentationAndEnableShooter(); });
              })
            : nullptr;
    if (!screen) EnableShooterAndNotify();
}

void GameplayPresentationController::CloseBoosterPresentationAndEnableShooter() {
    UiSystem::CloseScreen<PrelevelBoosterPresentation>([this] { EnableShooterAndNotify(); });
}
void GameplayPresentationController::EnableShooterAndNotify() {
    if (_finishCallback) _finishCallback();
}

std::vector<PrelevelBoosterSlotInfo> GameplayPresentationController::GetBoosterSlotInfos() const {
    std::vector<PrelevelBoosterSlotInfo> infos;
    for (const PreLevelBoosterDef& booster : _preLevelBoostersSystem->PreLevelBoosterDefs())
        if (_preLevelBoostersSystem->IsSelected(booster.Type()))
            infos.push_back({booster.Icon(), [this, count = infos.size() + 1] { ShowLanding(int(count)); }});
    return infos;
}

// The third one makes the tube spark.
void GameplayPresentationController::ShowLanding(int count) const {
    TubeShooterAnimationHandler* tube = _gameplay.Shooter().TubeAnimator();
    if (tube && count <= 2) tube->PreLevelBoosterPresentation1();
    if (tube && count == 3) tube->PreLevelBoosterPresentation2();
    _gameplay.HudController().MovesUiController().SetPunchEffect();
}

// In the interface, over the tube.
Vec3 GameplayPresentationController::PlaceOfLauncher() const {
    const Shooter& shooter = _gameplay.Shooter();
    const SceneObject& tube = shooter.TubeAnimator() ? shooter.TubeAnimator()->Owner() : shooter.Owner();
    return Interface::FromScene(tube.Position(), *RigCameraController::GetCamera());
}
