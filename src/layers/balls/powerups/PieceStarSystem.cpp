/*
 * Starts a PieceSystemActionStar for a piece that reports itself ready to act, provided its active
 * layer is a star; with another active layer nothing is added here.
 */
#include "layers/balls/powerups/PieceStarSystem.h"

#include "layers/balls/powerups/PieceLayerStar.h"
#include "layers/balls/powerups/PieceSystemActionStar.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/Piece.h"

REGISTER_GAMEPLAY_SYSTEM(PieceStarSystem, 4, level.PiecesManager());

void PieceStarSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (piece.PieceLayers().GetActiveLayer<PieceLayerStar>()) AddAction<PieceSystemActionStar>(piece, _piecesManager);
}
