#include "level/data/LevelProgressionData.h"

#include "layers/balls/BallDefs.h"

std::vector<PieceDefinition> LevelProgressionData::GetPieceDefinitionsFromData() const {
    std::vector<PieceDefinition> definitions;
    for (const BoardPieceData& saved : _boardPiecesData) {
        PieceDefinition& piece = definitions.emplace_back(saved.Id, PieceValue(saved.PieceValue, 1));
        piece.SetPosition(saved.Position);
        piece.SetRotation(saved.Rotation);
        for (const LayerDef& layer : saved.Layers) piece.AddLayerDef(layer);
        if (saved.Layers.empty()) piece.AddLayerDef<PieceLayerMergeDef>();
    }
    return definitions;
}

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
