#include "layers/blockers/cannons/PieceCannonSystem.h"

#include "layers/blockers/cannons/ICannon.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/Piece.h"

REGISTER_GAMEPLAY_SYSTEM(PieceCannonSystem, 7, level.PiecesManager());

void PieceCannonSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (auto* cannon = piece.PieceLayers().GetActiveLayer<ICannon>()) cannon->Shoot(_piecesManager);
}
