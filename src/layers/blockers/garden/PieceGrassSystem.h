#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class GoalsSystem;

// Lets grass wither that took its last hit, at once if it counts for a goal.
class PieceGrassSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceGrassSystem(PiecesManager& piecesManager, const GoalsSystem& goalsSystem)
        : GameplaySystemBasedOnReadyToAct(piecesManager), _goalsSystem(goalsSystem) {}

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    const GoalsSystem& _goalsSystem;
};
