#include "level/data/source/LevelProof.h"

#include <cmath>

#include "layers/blockers/BlockerDefs.h"
#include "layers/eaters/BallEaterDefs.h"
#include "layers/fixtures/spawner/TurnBasedSpawnerDef.h"
#include "level/data/format/LevelData.h"
#include "level/data/source/LevelDraft.h"

namespace {
int RoomOf(const PieceDefinition& piece) { return int(std::ceil(-piece.Position().y / LevelDraft::kRoomDistance)); }

// As many as it falls into.
int PartsOf(const PieceDefinition& piece) {
    for (const LayerDef& layer : piece.PieceLayerDefinitions())
        if (const auto* rock = layer.As<PieceLayerDivisibleBlockerDef>()) return 1 << std::max(rock->Health() - 1, 0);
    return 1;
}

// Balls and power-ups come with the game, and a spawner may bring anything.
bool ComesWithTheGame(const PieceDefinition& wanted, const LevelLayout& layout) {
    constexpr auto kFirstBlocker = PieceLayerTypes::Barrel;
    const auto kinds = wanted.GetListOfLayerTypes();
    return std::ranges::all_of(kinds, [](PieceLayerTypes kind) { return kind < kFirstBlocker; }) ||
           std::ranges::any_of(layout.Templates(), [](const EditorTemplate& object) {
               return object._templateDefinition.As<TurnBasedSpawnerDef>() != nullptr;
           });
}

int CountPlaced(const PieceDefinition& wanted, const LevelLayout& layout, int room) {
    int count = 0;
    for (const PieceDefinition& piece : layout.Pieces()) {
        if (RoomOf(piece) != room) continue;
        const bool isWanted = wanted.GetAmountOfLayers() == 1 ? piece.HasLayer(wanted.GetListOfLayerTypes().front())
                                                              : wanted.HasSameLayers(piece);
        if (isWanted) count += PartsOf(piece);
    }
    return count;
}

int HighestShot(const LevelShooterData& shooter) {
    int highest = shooter.StartTier() + int(shooter.WeightsPiecesBag().size()) - 1;
    for (const int tier : shooter.CustomSpawnPieces()) highest = std::max(highest, tier);
    return highest;
}

std::string FindFlawOfGoals(const LevelData& level, const LevelGoalsData& goals, int room) {
    if (goals.Goals().empty()) return fmt::format("room {} has no goal", room + 1);
    for (const GoalDefinition& goal : goals.Goals()) {
        const PieceDefinition& wanted = goal.PieceDef();
        if (goal.GoalType() == GoalType::Reach) {
            if (wanted.HaveLayerThatRequirePieceValue() &&
                wanted.PieceValue().GetTierGlobal() <= HighestShot(level.LevelShooterData()))
                return fmt::format("{} is to be made, but the launcher gives it",
                                   wanted.PieceValue().PieceValueString());
            continue;
        }
        const int placed = CountPlaced(wanted, level.LevelLayout(), room);
        if (placed < goal.Amount() && !ComesWithTheGame(wanted, level.LevelLayout()))
            return fmt::format("room {} asks for {} {}, but has {}", room + 1, goal.Amount(), wanted.GetName(), placed);
    }
    return "";
}

std::string FindFlawOfEater(const PieceDefinition& piece, int highestShot) {
    for (const LayerDef& layer : piece.PieceLayerDefinitions()) {
        const auto* eater = layer.As<PieceLayerBallEaterDefBase>();
        if (!eater) continue;
        if (!eater->IsOK()) return fmt::format("{} eats nothing", EnumText(layer->LayerType()));
        for (const PieceValue& ball : eater->BallsToEat())
            if (ball.GetTierGlobal() <= highestShot)
                return fmt::format("{} wants {}, which the launcher gives, but eats only balls that were made",
                                   EnumText(layer->LayerType()), ball.PieceValueString());
    }
    return "";
}
}  // namespace

std::string FindFlaw(const LevelData& level) {
    const auto& rooms = level.LevelLayout().LevelRooms();
    for (int room = 0; room < int(rooms.size()); ++room) {
        const bool isLast = room + 1 == int(rooms.size());
        const std::string flaw = FindFlawOfGoals(level, isLast ? level.LevelGoalsData() : rooms[room]._goalsData, room);
        if (!flaw.empty()) return flaw;
    }
    for (const PieceDefinition& piece : level.LevelLayout().Pieces())
        if (std::string flaw = FindFlawOfEater(piece, HighestShot(level.LevelShooterData())); !flaw.empty())
            return flaw;
    return "";
}
