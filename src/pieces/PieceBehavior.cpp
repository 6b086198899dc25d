/*
 * Stores the piece's parts before calling OnInit, so that overrides can already use them.
 */
#include "pieces/PieceBehavior.h"

void PieceBehavior::Init(PieceLogic& logic, PieceRenderer& renderer, PiecePhysics& physics) {
    _pieceLogic = &logic;
    _pieceRenderer = &renderer;
    _piecePhysics = &physics;
    OnInit();
}
