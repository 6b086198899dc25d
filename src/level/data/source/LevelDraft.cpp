#include "level/data/source/LevelDraft.h"

#include "layers/eaters/BallEaterDefs.h"
#include "pieces/format/LevelWriter.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

namespace {
bool IsDigit(char c) { return c >= '0' && c <= '9'; }

json::object WrittenValue(const std::string& label) { return LevelWriter::Write(LevelDraft::ValueOf(label)); }

// The longest name that it begins with, for there are Box and BoxMetal.
PieceLayerTypes KindOf(const std::string& part) {
    std::pair<std::string_view, PieceLayerTypes> longest;
    for (const auto& named : EnumNames<PieceLayerTypes>::kAll)
        if (part.starts_with(named.first) && named.first.size() > longest.first.size()) longest = named;
    if (longest.first.empty()) throw AuthoredLevelError("there is no piece " + part);
    return longest.second;
}

// "64", "Box3", "Pig:4,8" or "Box{"_half":true}".
json::object Layer(const std::string& part, json::object& piece) {
    if (IsDigit(part[0])) {
        piece["_pieceValue"] = WrittenValue(part);
        return {{"$type", "PieceLayerMergeDef, Popfield"}};
    }
    const auto definition = PieceLayerDefsFactory::CreatePieceLayerDef(KindOf(part));
    json::object layer{{"$type", json::string(FormatClass<PieceLayerDef>::Of(*definition).name)}};

    const std::size_t brace = std::min(part.find('{'), part.size());
    const std::size_t nameEnd = EnumText(definition->LayerType()).size();
    const std::string more = part.substr(nameEnd, brace - nameEnd);
    if (!more.empty() && IsDigit(more[0])) {
        layer["_health"] = SourceLine::NumberOf(more);
    } else if (more.starts_with(':') && dynamic_cast<PieceLayerBallEaterDefBase*>(definition.get())) {
        json::array eaten;
        for (const std::string& label : SourceLine::Split(more.substr(1), ',')) eaten.push_back(WrittenValue(label));
        layer["_ballsToEat"] = eaten;
    } else if (more.starts_with(':')) {
        piece["_pieceValue"] = WrittenValue(more.substr(1));
    } else if (!more.empty()) {
        throw AuthoredLevelError("this isn't understood: " + more);
    }
    if (brace == part.size()) return layer;
    const auto members = ParseJson(part.substr(brace));
    if (!members || !members->is_object()) throw AuthoredLevelError("this isn't understood: " + part.substr(brace));
    for (const auto& [name, value] : members->get_object()) layer[name] = value;
    return layer;
}

float Distance(const json::value& piece, const Vec3& place) {
    const json::value& position = piece.at("_position");
    return std::hypot(position.at("x").to_number<float>() - place.x, position.at("y").to_number<float>() - place.y);
}
}  // namespace

PieceValue LevelDraft::ValueOf(const std::string& label) {
    constexpr int kHighest = 60;
    for (int tier = 1; tier <= kHighest; ++tier) {
        const PieceValue value = PieceValue::CreatePieceValueFromGlobalTier(tier);
        if (value.PieceValueString() == label) return value;
    }
    throw AuthoredLevelError("no ball has the number " + label);
}

Vec3 LevelDraft::PlaceAt(double x, double y) const { return {x, y - kRoomDistance * _room, 0}; }

Quat LevelDraft::Turn(double angle, bool isMirrored) {
    return Euler(0, 0, float(angle)) * Euler(isMirrored ? 180 : 0, 0, 0);
}

// --- pieces

json::object LevelDraft::Piece(std::string text, int id) const {
    if (const auto named = _names.find(text); named != _names.end()) text = named->second;
    json::object piece{{"_id", id}};
    json::array layers;
    for (const std::string& part : SourceLine::Split(text, '+')) layers.push_back(Layer(part, piece));
    piece["_pieceLayerDefinitions"] = layers;
    return piece;
}

void LevelDraft::AddPiece(const std::string& text, double x, double y, double angle) {
    constexpr float kTooNear = 0.5f;
    if (std::abs(x) > kWidth / 2 || y < 0 || y > kHeight)
        throw AuthoredLevelError(fmt::format("{} at {:.2f} {:.2f} is outside the room", text, x, y));
    for (const json::value& other : _pieces)
        if (Distance(other, PlaceAt(x, y)) < kTooNear)
            throw AuthoredLevelError(fmt::format("{} at {:.2f} {:.2f} is in another's place", text, x, y));
    AddPiece(Piece(text, 0), x, y, angle);
}

int LevelDraft::AddPiece(json::object piece, double x, double y, double angle, bool isMirrored) {
    PieceDefinition placed(int(_pieces.size()) + 1);
    placed.SetPosition(PlaceAt(x, y));
    placed.SetRotation(Turn(angle, isMirrored));
    const json::object written = LevelWriter::Write(placed);
    for (const std::string_view member : {"_id", "_position", "_rotation"}) piece[member] = written.at(member);
    _pieces.push_back(std::move(piece));
    return placed.Id();
}

int LevelDraft::FindPiece(double x, double y) const {
    constexpr float kOnIt = 0.5f;
    for (const json::value& piece : _pieces)
        if (Distance(piece, PlaceAt(x, y)) < kOnIt) return piece.at("_id").to_number<int>();
    return -1;
}

void LevelDraft::BeginRoom() {
    constexpr double kLockHeight = 0.6;
    constexpr float kAroundLock = 0.9f;
    for (const json::value& piece : _pieces)
        if (Distance(piece, PlaceAt(0, kLockHeight)) < kAroundLock)
            throw AuthoredLevelError(
                "a piece of the room above is in the place of its lock, in the middle of the floor");
    ++_room;
}

// --- objects

void LevelDraft::AddObject(const std::string& name, TypedRecord<EditorTemplateDef> definition, double x, double y,
                           const Quat& rotation) {
    _objects.push_back(
        LevelWriter::Write(EditorTemplate{PlaceAt(x, y), rotation, std::move(definition), "level/objects/" + name}));
}
