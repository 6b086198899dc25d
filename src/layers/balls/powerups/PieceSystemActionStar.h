#pragma once
#include "pieces/PieceFinder.h"
#include "pieces/layers/PieceSystemAction.h"

class PieceLayerStar;
class PiecesManager;

// A star that gives its light to all around it, and the next ball in its place.
class PieceSystemActionStar : public PieceSystemAction {
public:
    PieceSystemActionStar(Piece& starPiece, PiecesManager& piecesManager);

    void OnSpreadAction(const PieceList& affectedPieces);
    void OnConsumeStartFinish() { FinishAction(); }
    void Update() override;  // its animation ends with the star

private:
    Ref<Piece> _starPiece;
    Ref<PieceLayerStar> _star;
    PiecesManager& _piecesManager;
};
