#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"

class PieceDefinition;

// A ball that lay on the board.
struct BoardPieceData {
    int Id = 0;
    int PieceValue = 0;  // within its scale
    Vec3 Position{0};
    FIELDS(Id, PieceValue, Position)
};

// A level in play, kept so that it can go on later: the balls on the board, the next two, the room and the score.
class LevelProgressionData : public PersistentBaseData {
public:
    const std::vector<BoardPieceData>& BoardPiecesData() const { return _boardPiecesData; }
    int TierPieceInShooter() const { return _tierPieceInShooter; }  // 0 or less when there is none
    int TierPieceInQueue() const { return _tierPieceInQueue; }
    int BoardIndex() const { return _boardIndex; }
    int Score() const { return _score; }
    const std::string& LevelId() const { return _levelId; }

    std::vector<PieceDefinition> GetPieceDefinitionsFromData() const;  // all as plain balls
    void SetDataAndSave(std::string levelId, std::vector<BoardPieceData> pieces, int tierInShooter, int tierInQueue,
                        int boardIndex, int score);

    void InternalReset() override { SetDataAndSave("", {}, -1, -1, 0, 0); }

    FIELDS(_boardPiecesData, _tierPieceInShooter, _tierPieceInQueue, _boardIndex, _score, _levelId)

private:
    std::vector<BoardPieceData> _boardPiecesData;
    int _tierPieceInShooter = -1, _tierPieceInQueue = -1;
    int _boardIndex = 0, _score = 0;
    std::string _levelId;
};
