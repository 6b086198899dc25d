/*
 * Declares the state in which shots are made, with its limits for cheering and offers, its
 * subscriptions and the screens it may have open.
 */
#pragma once
#include "level/flow/states/GameplayStateBase.h"

class GameplayStateVariable;
class LastGoalScreen;
class LastMovesScreen;
class LevelSnapshot;
enum class GameplayState;
enum class RvGameplayType;

// The player plays.
class PlayingState : public GameplayStateBase {
public:
    FIELDS_OF(FsmState, _movesForCheering, _movesForInGameRV, _levelSnapshot, _gameplayState)

protected:
    void OnEnter() override;
    void OnExit() override;

private:
    static constexpr std::string_view TransitionWinLevel = "win", TransitionLoseLevel = "lose";
    static constexpr std::string_view TransitionRetryLevel = "retry", TransitionQuit = "quit";

    void OnGameplayStateChanged(GameplayState previous, GameplayState current);
    void OnLevelMovesChanged();
    void OnRemainingGoalsChanged(int remainingGoals);
    void ShowRVs(bool active);
    void LaunchLastMovesCheering();
    void LaunchLastGoalCheering();
    void RemoveLastMoves();
    void RemoveLastGoal();
    void RemoveCheers();

    // Compared with the exact number of remaining moves. If both were equal, the video offer would
    // win, as it is tested first.
    int _movesForCheering = 10, _movesForInGameRV = 20;
    Link<LevelSnapshot> _levelSnapshot;
    Link<GameplayStateVariable> _gameplayState;
    // At most one of these two is set, since launching either cheer first removes both.
    Ref<LastMovesScreen> _lastMovesScreen;
    Ref<LastGoalScreen> _lastGoalScreen;
    // Filled in OnEnter and cleared in OnExit, so each entry subscribes once.
    Subscriptions stateDisposable;
    RvGameplayType _rvType{};
    // Outlives the exit from this state, because it is set on leaving and read at the next fresh
    // start.
    bool _isRetry = false;
};
