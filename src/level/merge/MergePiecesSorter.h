#pragma once

class GameData;
class Piece;
class PiecesManager;

// Decides which of two merging pieces is the first: the new ball appears near it.
class MergePiecesSorter {
public:
    explicit MergePiecesSorter(PiecesManager& piecesManager);

    void SortPieces(Piece*& first, Piece*& second) const;

private:
    void GetMergeOrderByHeight(Piece*& first, Piece*& second) const;
    void GetMergeOrderByOldNew(Piece*& first, Piece*& second) const;
    void GetMergeOrderByClosestToNextTier(Piece*& first, Piece*& second) const;

    PiecesManager& _piecesManager;
    const GameData& _gameData;
};
