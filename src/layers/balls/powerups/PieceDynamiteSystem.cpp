/*
 * Starts a PieceSystemActionDynamite for a piece that reports itself ready to act, provided its
 * active layer is dynamite; a piece with another active layer gets no action from here.
 */
#include "layers/balls/powerups/PieceDynamiteSystem.h"

#include "layers/balls/powerups/PieceLayerDynamite.h"
#include "layers/balls/powerups/PieceSystemActionDynamite.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/Piece.h"

REGISTER_GAMEPLAY_SYSTEM(PieceDynamiteSystem, 3, level.PiecesManager(), level.CameraController());

void PieceDynamiteSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (piece.PieceLayers().GetActiveLayer<PieceLayerDynamite>())
        AddAction<PieceSystemActionDynamite>(piece, _piecesManager, _cameraController);
}
