#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"
#include "pieces/PieceFinder.h"

class GoalsSystem;
class Level;

// Lets a super star burst as soon as it is woken.
class PieceSuperStarSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceSuperStarSystem(const GoalsSystem& goalsSystem, PiecesManager& piecesManager, const Level& level)
        : GameplaySystemBasedOnReadyToAct(piecesManager), _goalsSystem(goalsSystem), _level(level) {}

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    const GoalsSystem& _goalsSystem;
    const Level& _level;
    PieceList _reservedTargets;  // of all balls in the air
};
