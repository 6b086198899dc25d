/*
 * Watches a level while it is played and decides when and how this state ends. It listens to three
 * things: the shared gameplay state, which chooses the transition; the move counter, which brings
 * up video offers and cheering; and the remaining goals, which bring up the cheer for the last
 * one. The same state serves a fresh start and a return into a running level, and only the former
 * announces that the level started. Leaving drops the subscriptions and takes down any cheer.
 */
#include "level/flow/states/PlayingState.h"

#include "core/messages/GameplayMessages.h"
#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "engine/streams/Broker.h"
#include "game/features/ABTestUtils.h"
#include "hud/HudController.h"
#include "hud/overlays/LastGoalScreen.h"
#include "hud/overlays/LastMovesScreen.h"
#include "level/board/Level.h"
#include "level/data/format/LevelGoalsData.h"
#include "level/flow/LevelSnapshot.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "services/ads/AdsSystem.h"
#include "ui/screens/UiSystem.h"

REGISTER_COMPONENT(PlayingState);

using namespace GlobalGameMessages::GameplayMessages;

void PlayingState::OnEnter() {
    _transition.clear();
    stateDisposable += _gameplayState->State.OnPair(
        [this](GameplayState previous, GameplayState current) { OnGameplayStateChanged(previous, current); });
    stateDisposable += _levelSnapshot->MovesCounter().Subscribe([this] { OnLevelMovesChanged(); });
    stateDisposable += _levelSnapshot->RemainingGoals().Subscribe([this](int left) { OnRemainingGoalsChanged(left); });

    // Must be read before the state is set to Playing below, which would wipe out the difference.
    // ShowGoalsState sets ShowingPreLevelBoosters, whereas a return into a running level finds
    // another value.
    const bool isFreshStart = _gameplayState->State.Get() == GameplayState::ShowingPreLevelBoosters;
    // The exchange hands the retry mark to the message and clears it, so it is reported once.
    if (isFreshStart) Broker::Publish(LevelStartedMessage{std::exchange(_isRetry, false)});
    _gameplayState->State.Set(GameplayState::Playing);
    _gameplay->ShowHUD();
    _gameplay->HudController().RealShowHud(false);
}

void PlayingState::OnExit() {
    // Comes before the cheers are removed, so that no late change can bring up a new one.
    stateDisposable.Clear();
    RemoveCheers();
}

void PlayingState::OnGameplayStateChanged(GameplayState previous, GameplayState current) {
    // Only steps out of Playing end this state. The change into Playing made by OnEnter arrives
    // here too and is dropped.
    if (previous != GameplayState::Playing) return;
    // Once set, the mark stays until LevelStartedMessage takes it at a fresh start.
    _isRetry = _isRetry || current == GameplayState::Retry || current == GameplayState::Lose;
    switch (current) {
        case GameplayState::Retry: _transition = TransitionRetryLevel; break;
        case GameplayState::WinCelebration: _transition = TransitionWinLevel; break;
        case GameplayState::Lose: _transition = TransitionLoseLevel; break;
        case GameplayState::QuitLevel:
            // Published here because quitting has no state in between; for a retry RetryState does
            // it, and for a win or a loss the states that follow do.
            Broker::Publish(LevelFinishedMessage{false, _gameplay->CurrentLevel()->LevelNumber()});
            _transition = TransitionQuit;
            break;
        default: break;
    }
}

// --- few moves are left

void PlayingState::OnLevelMovesChanged() {
    // With the default values, 20 moves left show the video offer, 10 launch the cheering, and 0
    // disables the buttons and hides the offer. Other counts change nothing.
    const int remaining = _levelSnapshot->RemainingMoves();
    if (remaining == 0) {
        _gameplay->HudController().DisableButtons();
        ShowRVs(false);
    } else if (remaining == _movesForInGameRV) {
        ShowRVs(true);
    } else if (remaining == _movesForCheering) {
        LaunchLastMovesCheering();
    }
}

void PlayingState::ShowRVs(bool active) {
    using Type = RvGameplayType;
    if (!ServiceLocator::GetService<Corvex::AdsSystem>()->CanShowGameplayRVs()) return;
    // Hides the kind that was last shown, which is why the choice is kept in a field.
    if (!active) return _gameplay->ShowRvType(false, _rvType);
    const bool orb = ABTestUtils::IsRvAvailable(RvType::GetFillOrb);
    const bool shooter = ABTestUtils::IsRvAvailable(RvType::GetShooterBooster);
    if (!orb && !shooter) return;
    // The draw decides only when both are available. With one, the value of shooter is enough:
    // true gives the shooter, and false leaves the orb.
    const bool isShooter = orb && shooter ? Random::Range(0, 2) == 0 : shooter;
    _rvType = isShooter ? Type::Shooter : Type::Orb;
    _gameplay->ShowRvType(true, _rvType);
}

void PlayingState::LaunchLastMovesCheering() {
    RemoveCheers();
    _lastMovesScreen = UiSystem::ShowScreen<LastMovesScreen>(
        [this](LastMovesScreen& screen) { screen.Init(_movesForCheering, [this] { RemoveLastMoves(); }); });
}

void PlayingState::RemoveLastMoves() {
    // Forgets the screen first, so a second call does nothing. The stack is asked as well, because
    // the screen may have gone by other means.
    if (std::exchange(_lastMovesScreen, nullptr) && UiSystem::GetStackedUiScreen<LastMovesScreen>())
        UiSystem::CloseScreen<LastMovesScreen>();
}

// --- one goal is left

void PlayingState::OnRemainingGoalsChanged(int remainingGoals) {
    // A level with a single goal has one left from its start, so it gets no cheer. With three
    // goals the cheer comes when two are done.
    if (remainingGoals == 1 && _levelSnapshot->GoalsData().Goals().size() > 1) LaunchLastGoalCheering();
}

void PlayingState::LaunchLastGoalCheering() {
    RemoveCheers();
    _lastGoalScreen = UiSystem::ShowScreen<LastGoalScreen>(
        [this](LastGoalScreen& screen) { screen.Init([this] { RemoveLastGoal(); }); });
}

void PlayingState::RemoveLastGoal() {
    if (std::exchange(_lastGoalScreen, nullptr) && UiSystem::GetStackedUiScreen<LastGoalScreen>())
        UiSystem::CloseScreen<LastGoalScreen>();
}

// One stands at a time, and none over what comes after the last shot.
void PlayingState::RemoveCheers() {
    RemoveLastMoves();
    RemoveLastGoal();
}
