/*
 * Chooses a rocket's target by handing the request to the selector for the current game mode. It
 * owns the selectors and the list of pieces already aimed at.
 */
#include "layers/balls/powerups/firework/FireWorkTargetSelector.h"

#include "level/goals/GoalsSystem.h"

// The selectors hold this list by reference, so a piece taken in one mode is closed to the others.
// A copy of this object would still refer to the first one's list.
FireWorkTargetSelector::FireWorkTargetSelector(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                                               const LevelSnapshot& levelSnapshot)
    : _goalsSystem(goalsSystem),
      _collectSelector(piecesManager, goalsSystem, levelSnapshot, _targetedPieces),
      _reachSelector(piecesManager, goalsSystem, levelSnapshot, _targetedPieces),
      _trophySelector(piecesManager, goalsSystem, levelSnapshot, _targetedPieces),
      _multiModeSelector(goalsSystem, _trophySelector, _collectSelector, _reachSelector) {}

Piece* FireWorkTargetSelector::GetTarget(const Piece* firework) {
    using enum LevelGoalsData::EGameMode;
    switch (_goalsSystem.GetCurrentGameMode()) {
        case Reach: return _reachSelector.GetTarget(firework);
        case Trophy: return _trophySelector.GetTarget(firework);
        case MultiMode: return _multiModeSelector.GetTarget(firework);
        // Any mode not named above is treated as collecting.
        default: return _collectSelector.GetTarget(firework);
    }
}
