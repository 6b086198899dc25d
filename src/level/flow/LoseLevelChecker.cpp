/*
 * Turns the current state into Lose once no moves are left, no goal animation runs and the pieces
 * are ready for the end, and then either all of them sleep or the safety timer runs out. Until
 * then the state passes through unchanged.
 */
#include "level/flow/LoseLevelChecker.h"

#include "core/services/ServiceLocator.h"
#include "hud/level_end/EndLevelSequenceSettings.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/flow/GameplayStateVariable.h"
#include "level/flow/LevelSnapshot.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"

LoseLevelChecker::LoseLevelChecker() {
    const GameData& data = ServiceLocator::GetService<GameSettings>()->GameData();
    // Replaces the default limit of 20 with the one from the settings.
    _safetyLoseTimer.Reset(float(data.EndLevelSequenceSettings().waitToLoseTime));
}

GameplayState LoseLevelChecker::GoingToCheckLose(GameplayState current, const LevelSnapshot& levelSnapshot,
                                                 const GoalsSystem& goalsSystem, const PiecesManager& piecesManager) {
    const PieceFinder& finder = piecesManager.PieceFinder();
    if (levelSnapshot.HasPlayerMoves() || goalsSystem.HaveGoalAnimationsRunning() ||
        !finder.AreAllPiecesReadyToCompleteLevel())
        return current;
    const bool isAtRest = finder.AreAllPiecesSleeping();
    // Counts only in calls that get this far, so time spent with moves left or goal animations
    // running is not added.
    const bool isTimeUp = _safetyLoseTimer.UpdateAndCheck();
    return isAtRest || isTimeUp ? GameplayState::Lose : current;
}

bool LoseLevelChecker::TimeChecker::UpdateAndCheck() {
    _timer += Clock::Delta();
    // With a limit of 20 and 0.5 added per call, the 40th call returns true.
    if (_timer < _maxTime) return false;
    _timer = 0;
    return true;
}
