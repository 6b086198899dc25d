#pragma once
#include <vector>

#include "core/persistence/PersistentBaseData.h"
#include "pieces/PieceDefinition.h"

// A piece that lay on the board.
struct BoardPieceData {
    int Id = 0;
    int PieceValue = 0;  // within its scale
    Vec3 Position{0};
    Quat Rotation = kNoRotation;
    std::vector<LayerDef> Layers;  // none in older files, which kept all as plain balls
    FIELDS(Id, PieceValue, Position, Rotation, Layers)
};

// A level in play, kept so that it can go on later: the pieces on the board, the next two, the room and the score.
class LevelProgressionData : public PersistentBaseData {
public:
    const std::vector<BoardPieceData>& BoardPiecesData() const { return _boardPiecesData; }
    int TierPieceInShooter() const { return _tierPieceInShooter; }  // 0 or less when there is none
    int TierPieceInQueue() const { return _tierPieceInQueue; }
    int BoardIndex() const { return _boardIndex; }
    int Score() const { return _score; }
    const std::string& LevelId() const { return _levelId; }
    const std::vector<int>& GoalsLeft() const { return _goalsLeft; }                    // of the room, in its order
    const std::vector<PieceLayerTypes>& PowerUpsLeft() const { return _powerUpsLeft; }  // taken along and not shot yet
    const std::vector<float>& WaterLevels() const { return _waterLevels; }              // of its pools, in their order

    std::vector<PieceDefinition> GetPieceDefinitionsFromData() const;
    void SetDataAndSave(std::string levelId, std::vector<BoardPieceData> pieces, int tierInShooter, int tierInQueue,
                        int boardIndex, int score);
    void SetGoalsLeft(std::vector<int> goalsLeft) { Change(_goalsLeft, std::move(goalsLeft)); }
    void SetPowerUpsLeft(std::vector<PieceLayerTypes> powerUps) { Change(_powerUpsLeft, std::move(powerUps)); }
    void SetWaterLevels(std::vector<float> levels) { Change(_waterLevels, std::move(levels)); }

    void InternalReset() override {
        SetDataAndSave("", {}, -1, -1, 0, 0);
        SetGoalsLeft({});
        SetPowerUpsLeft({});
        SetWaterLevels({});
    }

    FIELDS(_boardPiecesData, _tierPieceInShooter, _tierPieceInQueue, _boardIndex, _score, _levelId, _goalsLeft,
           _powerUpsLeft, _waterLevels)

private:
    std::vector<BoardPieceData> _boardPiecesData;
    int _tierPieceInShooter = -1, _tierPieceInQueue = -1;
    int _boardIndex = 0, _score = 0;
    std::string _levelId;
    std::vector<int> _goalsLeft;
    std::vector<PieceLayerTypes> _powerUpsLeft;
    std::vector<float> _waterLevels;
};
