#include "layers/chains/ChainDefs.h"
#include "level/data/source/LevelDraft.h"
#include "pieces/PieceDefinition.h"
#include "pieces/format/LevelWriter.h"

namespace {
constexpr double kPitch = 0.46;
constexpr float kHalfThick = 0.1f;

// How links would hang between two places, longer than the way by that share.
std::vector<Vec2> Hang(const Vec2& from, const Vec2& to, double slack) {
    constexpr int kRounds = 2000;
    constexpr float kFall = 0.002f;
    const int gaps = std::max(2, int(std::ceil(glm::distance(from, to) * (1 + slack) / kPitch)));
    std::vector<Vec2> places;
    for (int i = 0; i <= gaps; ++i) places.push_back(glm::mix(from, to, float(i) / float(gaps)));
    for (int round = 0; round < kRounds; ++round) {
        for (Vec2& place : places) place.y = std::max(place.y - kFall, kHalfThick);
        for (int i = 0; i < gaps; ++i) {
            const Vec2 way = places[i + 1] - places[i];
            const Vec2 tooFar = way * (0.5f - float(kPitch) / 2 / std::max(glm::length(way), 0.01f));
            places[i] += tooFar;
            places[i + 1] -= tooFar;
        }
        places.front() = from;
        places.back() = to;
    }
    return places;
}

std::vector<ChainLinkDef> Links(const LevelDraft& level, const std::vector<Vec2>& places) {
    std::vector<ChainLinkDef> links;
    for (std::size_t i = 0; i < places.size(); ++i) {
        const Vec2 along = places[std::min(i + 1, places.size() - 1)] - places[i == 0 ? 0 : i - 1];
        links.push_back({level.PlaceAt(places[i].x, places[i].y),
                         Euler(0, 0, glm::degrees(std::atan2(along.y, along.x))), i % 2 == 1, true});
    }
    return links;
}

// Between the balls that stand there; where none does it is nailed to the board.
template <class Definition>
void AddChainOf(LevelDraft& level, const SourceLine& line, const Definition& kind = {}) {
    const Vec2 from(line.Number(1), line.Number(2)), to(line.Number(3), line.Number(4)), middle = (from + to) / 2.f;
    PieceDefinition piece;
    auto& chain = piece.AddLayerDef<Definition>();
    chain = kind;
    chain.UpdateFromChainChanges(Links(level, Hang(from, to, line.Number(5, 0))));
    chain.SetAnchors(level.FindPiece(from.x, from.y), level.FindPiece(to.x, to.y));
    level.AddPiece(LevelWriter::Write(piece), middle.x, middle.y);
}

void AddChain(LevelDraft& level, const SourceLine& line) { AddChainOf<PieceLayerChainDef>(level, line); }
SOURCE_LINE("chain", "X Y X Y SLACK", AddChain);

void AddGoldChain(LevelDraft& level, const SourceLine& line) {
    const auto mode = EnumFromText<EDestructionMode>(line.Word(6));
    if (!mode) throw AuthoredLevelError("no chain bursts with " + line.Word(6));
    AddChainOf<PieceLayerChainDefV2>(level, line, PieceLayerChainDefV2(*mode));
}
SOURCE_LINE("goldchain", "X Y X Y SLACK Any|All", AddGoldChain);
}  // namespace
