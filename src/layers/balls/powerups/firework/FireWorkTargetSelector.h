#pragma once
#include "layers/balls/powerups/firework/FireworkGameModeSelectors.h"

// Finds a target for each rocket of a level, and never the same for two in the air.
class FireWorkTargetSelector {
public:
    FireWorkTargetSelector(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                           const LevelSnapshot& levelSnapshot);

    Piece* GetTarget(const Piece* firework);
    void ReleaseTarget(const Piece* piece) { std::erase(_targetedPieces, piece); }

private:
    const GoalsSystem& _goalsSystem;
    PieceList _targetedPieces;
    CollectionModeTargetGameModeSelector _collectSelector;
    ReachModeFireworkSelector _reachSelector;
    TrophyModeFireworkSelector _trophySelector;
    MultiModeFireworkSelector _multiModeSelector;
};
