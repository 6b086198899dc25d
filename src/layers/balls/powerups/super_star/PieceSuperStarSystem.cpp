/*
 * Starts one SuperStarUpgradeAction per ready super star, and hands all of them the same list of
 * reserved targets, so that stars bursting together choose different balls.
 */
#include "layers/balls/powerups/super_star/PieceSuperStarSystem.h"

#include "layers/balls/powerups/super_star/SuperStarUpgradeAction.h"
#include "level/board/Level.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"

REGISTER_GAMEPLAY_SYSTEM(PieceSuperStarSystem, 5, level.GoalsSystem(), level.PiecesManager(), *level.CurrentLevel());

void PieceSuperStarSystem::OnPieceLayerReadyToAct(Piece& piece) {
    // Pieces with another active layer are ignored.
    if (auto* superStar = piece.PieceLayers().GetActiveLayer<PieceLayerSuperStar>())
        AddAction<SuperStarUpgradeAction>(_piecesManager, _goalsSystem, piece, *superStar, _reservedTargets,
                                          _level.GetAnimationBounds());
}
