#include "layers/blockers/bricks/BricksBlockTemplate.h"

#include "layers/blockers/bricks/PieceLayerBricks.h"
#include "level/data/source/LevelDraft.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(BricksBlockTemplate);

void BricksBlockTemplate::OnInit() {
    for (const int id : Def()._pieceIds) {
        const Piece* piece = _piecesManager->PieceFinder().GetPieceById(id);
        if (auto* brick = piece ? piece->PieceLayers().GetActiveLayer<PieceLayerBricks>() : nullptr)
            brick->SetExplosionCenter(Owner().Position());
    }
    Owner().Destroy();
}

namespace {
json::object Brick(const LevelDraft& level, double length, double height) {
    return level.Piece(fmt::format(R"(Bricks{{"scale":{{"x":{:.3f},"y":{:.3f},"z":1}}}})", length, height), 0);
}

// A bond as masons lay it: each second row begins and ends with half a brick.
void AddBricks(LevelDraft& level, const SourceLine& line) {
    constexpr double kLength = LevelDraft::kWidth / 7, kHeight = kLength / 2;
    const double x = line.Number(1), y = line.Number(2);
    const int columns = int(line.Number(3)), rows = int(line.Number(4));
    BricksTemplateDefinition block;
    for (int row = 0; row < rows; ++row) {
        const double above = y + (row + 0.5) * kHeight, left = x - columns * kLength / 2;
        const auto lay = [&](double from, double length) {
            block._pieceIds.push_back(level.AddPiece(Brick(level, length, kHeight), left + from + length / 2, above));
        };
        const bool isShifted = row % 2 == 1;
        if (isShifted) lay(0, kLength / 2);
        for (int i = 0; i < columns - isShifted; ++i) lay((i + isShifted * 0.5) * kLength, kLength);
        if (isShifted) lay((columns - 0.5) * kLength, kLength / 2);
    }
    level.AddObject("BricksBlock", block, x, y - 0.5);
}
SOURCE_LINE("bricks", "X Y COLUMNS ROWS", AddBricks);
}  // namespace
