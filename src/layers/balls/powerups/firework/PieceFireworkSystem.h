#pragma once
#include "layers/balls/powerups/firework/FireWorkTargetSelector.h"
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class Level;
class PieceLayerFirework;

// Launches the rockets of a firework, and lands them when the level is won.
class PieceFireworkSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceFireworkSystem(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                        const LevelSnapshot& levelSnapshot, const Level& level);

    void OnLevelWon() override { DestroyActions(); }

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    void TriggerFirework(PieceLayerFirework& firework, Piece& piece);

    FireWorkTargetSelector _targetSelector;
    const Level& _level;
};
