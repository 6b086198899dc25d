/*
 * Separates the pieces in play from all those that PieceCreator knows. Creation and removal pass
 * through to that creator, while this class adds the set-up for the game and a list that its
 * PieceFinder is built on.
 */
#pragma once
#include "pieces/PieceFinder.h"
#include "pieces/making/PieceCreator.h"

// The pieces that take part in the game, the oldest first. What is shown in the interface doesn't.
class GameplayPieceCreator {
public:
    // Both arguments are kept by reference and must outlive this object.
    GameplayPieceCreator(PieceCreator& pieceCreator, const PiecesSkinData& piecesSkinData)
        : _pieceCreator(pieceCreator), _piecesSkinData(piecesSkinData), _finder(_gameplayPieces, pieceCreator) {}

    void Init() { _pieceCreator.Init(); }
    void DeInit();
    ::PieceFinder& PieceFinder() { return _finder; }
    // This is the live list, so removing a piece while walking it shifts the later ones.
    const std::vector<Piece*>& Pieces() const { return _gameplayPieces; }

    void CreateLayaout(const std::vector<PieceDefinition>& definitions);
    void ResetLayout();
    Piece& CreatePieceForGameplay(const PieceDefinition& definition, const Vec3& position);
    Piece& CreatePieceForUI(const PieceDefinition& definition, UIType type);
    void SetUpForGameplay(Piece& piece);
    void UnsetForGameplay(Piece& piece);
    void RemovePiece(Piece& piece);
    void RemoveUiPiece(Piece& piece);
    void ReleaseLayer(Piece& piece, PieceLayer& layer) { _pieceCreator.ReleaseLayer(piece, layer); }
    void SetScaleFactor(float factor) { _pieceCreator.SetScaleFactor(factor); }

private:
    PieceCreator& _pieceCreator;
    const PiecesSkinData& _piecesSkinData;
    // Doesn't own the pieces. Declared before _finder, whose constructor receives it.
    std::vector<Piece*> _gameplayPieces;
    ::PieceFinder _finder;
};
