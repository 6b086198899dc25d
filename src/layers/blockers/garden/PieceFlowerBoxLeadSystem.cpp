/*
 * Builds flower boxes in two stages. A source line becomes one piece for each cell, and the last
 * of them also carries the lead with the ids of the whole box. When gameplay begins, Init looks up
 * the pieces for those ids and hands them to the lead, which ties the cells to itself.
 */
#include "layers/blockers/garden/PieceFlowerBoxLeadSystem.h"

#include <fmt/ranges.h>

#include <numeric>

#include "layers/blockers/garden/PieceLayerFlowerBox.h"
#include "level/data/source/LevelDraft.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceFlowerBoxLeadSystem, 10, level.PiecesManager());

void PieceFlowerBoxLeadSystem::Init() {
    const std::vector<Piece*>& pieces = _piecesManager.GameplayPieces();
    for (const Piece* piece : pieces) {
        auto* lead = piece->PieceLayers().GetLayer<PieceLayerFlowerBoxLead>();
        if (!lead) continue;
        std::vector<Piece*> members;
        for (const int id : lead->GetMembersID()) {
            // An id without a piece is passed over, so a box can be joined with fewer cells than
            // it lists.
            const auto member = std::ranges::find(pieces, id, [](Piece* one) { return one->PieceLogic().PieceId(); });
            if (member != pieces.end()) members.push_back(*member);
        }
        lead->Setup(members);
    }
}

// As wide and as high as so many cells, from the middle of its lower edge. The last cell carries the lead.
static void AddFlowerBox(LevelDraft& level, const SourceLine& line) {
    constexpr double kCell = LevelDraft::kWidth / 7;
    const int columns = int(line.Number(3)), count = columns * int(line.Number(4));
    // The ids are reckoned ahead, which holds only while AddPiece numbers the pieces one after
    // another from here.
    const int firstId = level.NextPieceId();
    for (int i = 0; i < count; ++i) {
        std::string cell = "FlowerBox";
        // With 3 columns, 2 rows and a first id of 10, the piece with id 15 lists the members 10
        // to 15.
        if (i == count - 1) {
            std::vector<int> members(count);
            std::iota(members.begin(), members.end(), firstId);
            cell += fmt::format(R"(+FlowerBoxLead{{"_health":{},"_membersID":[{}]}})", line.Number(5),
                                fmt::join(members, ","));
        }
        // The division by columns drops the remainder and gives the row. With 3 columns, cell 3 is
        // in column 0 and row 1, so it lies one cell left of X and one and a half above Y.
        level.AddPiece(cell, line.Number(1) + (i % columns - (columns - 1) / 2.0) * kCell,
                       line.Number(2) + (i / columns + 0.5) * kCell);
    }
}
SOURCE_LINE("flowerbox", "X Y COLUMNS ROWS HEALTH", AddFlowerBox);
