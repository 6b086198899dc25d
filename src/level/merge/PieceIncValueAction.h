#pragma once
#include "pieces/layers/PieceSystemAction.h"

class Piece;
class PiecesManager;

// Turns a ball into the next number without a partner. Done as soon as it is made.
class PieceIncValueAction : public PieceSystemAction {
public:
    PieceIncValueAction(Piece& piece, PiecesManager& piecesManager);
};
