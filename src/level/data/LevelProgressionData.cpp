#include "level/data/LevelProgressionData.h"

void LevelProgressionData::SetDataAndSave(std::string levelId, std::vector<BoardPieceData> pieces, int tierInShooter,
                                          int tierInQueue, int boardIndex, int score) {
    _boardPiecesData = std::move(pieces);
    _tierPieceInQueue = tierInQueue;
    _tierPieceInShooter = tierInShooter;
    _boardIndex = boardIndex;
    _score = score;
    _levelId = std::move(levelId);
    SetDirty();
}
