/*
 * Turns a firework layer that is ready to act into rockets in the air. Each rocket is an action of
 * its own that picks its target through the one selector kept here, so the rockets of all
 * fireworks share it. The layer is switched off once its rockets are made.
 */
#include "layers/balls/powerups/firework/PieceFireworkSystem.h"

#include "layers/balls/powerups/firework/PieceLayerFirework.h"
#include "layers/balls/powerups/firework/PieceSystemActionFirework.h"
#include "level/board/Level.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceFireworkSystem, 9, level.PiecesManager(), level.GoalsSystem(), level.LevelSnapshot(),
                         *level.CurrentLevel());

PieceFireworkSystem::PieceFireworkSystem(PiecesManager& piecesManager, const GoalsSystem& goalsSystem,
                                         const LevelSnapshot& levelSnapshot, const Level& level)
    : GameplaySystemBasedOnReadyToAct(piecesManager),
      _targetSelector(piecesManager, goalsSystem, levelSnapshot),
      _level(level) {}

void PieceFireworkSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (auto* firework = piece.PieceLayers().GetActiveLayer<PieceLayerFirework>()) TriggerFirework(*firework, piece);
}

void PieceFireworkSystem::TriggerFirework(PieceLayerFirework& firework, Piece& piece) {
    if (firework.HasToCreateBall()) _piecesManager.CreateUpgradedAnimatedBallWithDamage(piece, {-1, 0, 0});
    // A rocket without a target takes a random point within these bounds.
    const Bounds board = _level.GetBoardCurrentBounds(0);
    for (int i = 0; i < firework.ArriveDef().numFireworks; ++i)
        AddAction<PieceSystemActionFirework>(firework, piece, _targetSelector, _piecesManager, board);
    // Comes last, because making a rocket reads the layer's renderer and its piece's number, and
    // disabling the layer also shuts that renderer down.
    firework.DisableLayer();
}
