#include "level/data/source/AuthoredLevel.h"

#include <charconv>
#include <iterator>
#include <sstream>

#include "layers/eaters/BallEaterDefs.h"
#include "level/data/format/LevelData.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

namespace {
constexpr double kWidth = 7.4, kHeight = 7.6, kRowHeight = kWidth / 7, kRoomDistance = 25;  // below the launcher

using Words = std::vector<std::string>;

Words Split(const std::string& text, char separator) {
    Words words;
    std::istringstream stream(text);
    for (std::string word; std::getline(stream, word, separator);)
        if (!word.empty()) words.push_back(word);
    return words;
}

Words WordsOf(const std::string& line) {
    std::istringstream stream(line.substr(0, line.find('#')));
    return {std::istream_iterator<std::string>(stream), {}};
}

double NumberOf(const std::string& word) {
    double number = 0;
    const auto read = std::from_chars(word.data(), word.data() + word.size(), number);
    if (read.ec != std::errc() || read.ptr != word.data() + word.size())
        throw AuthoredLevelError("a number is expected, not " + word);
    return number;
}

int TierOf(const std::string& label) {
    constexpr int kHighest = 60;
    for (int tier = 1; tier <= kHighest; ++tier)
        if (PieceValue::CreatePieceValueFromGlobalTier(tier).PieceValueString() == label) return tier;
    throw AuthoredLevelError("no ball has the number " + label);
}

json::object ValueOf(const std::string& label) {
    return LevelWriter::Write(PieceValue::CreatePieceValueFromGlobalTier(TierOf(label)));
}

json::object PositionAt(double x, double y) { return {{"x", x}, {"y", y}, {"z", 0}}; }

double Distance(const json::value& a, const json::object& b) {
    return std::hypot(a.at("x").to_number<double>() - b.at("x").to_number<double>(),
                      a.at("y").to_number<double>() - b.at("y").to_number<double>());
}

json::object Turn(double degrees) {
    const double half = degrees * glm::pi<double>() / 360;
    return {{"x", 0}, {"y", 0}, {"z", std::sin(half)}, {"w", std::cos(half)}};
}

// For those who compare two versions of a file.
std::string OnLinesOfTheirOwn(std::string text, std::string_view startOfObject) {
    for (std::size_t at = 0; (at = text.find(startOfObject, at)) != text.npos; at += startOfObject.size() + 1)
        text.insert(at, 1, '\n');
    return text + "\n";
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// One line after the other fills the members of the level's file.
class SourceReader {
public:
    AuthoredLevel Read(const std::string& text) {
        std::vector<Words> lines;
        std::istringstream stream(text);
        for (std::string line; std::getline(stream, line);) lines.push_back(WordsOf(line));
        for (const Words& line : lines)
            if (IsName(line)) _names[line[0]] = line[2];

        for (std::size_t i = 0; i < lines.size(); ++i) {
            try {
                ReadLine(lines[i]);
            } catch (const AuthoredLevelError& error) {
                throw AuthoredLevelError(fmt::format("line {}: {}", i + 1, error.what()));
            }
        }
        Finish();
        return std::move(_level);
    }

private:
    static bool IsName(const Words& words) { return words.size() == 3 && words[1] == "="; }

    void ReadLine(const Words& words) {
        if (words.empty() || IsName(words)) return;
        const std::string& first = words[0];
        const auto word = [&words](std::size_t index) {
            if (index >= words.size()) throw AuthoredLevelError("the line is too short");
            return words[index];
        };
        const auto number = [&word](std::size_t index) { return NumberOf(word(index)); };

        if (first == "|") {
            if (words.size() < 3 || words.back() != "|") throw AuthoredLevelError("a row ends with |");
            _rows.emplace_back(words.begin() + 1, words.end() - 1);
        } else if (first == "at") {
            AddPiece(word(3), number(1), number(2), words.size() > 4 ? number(4) : 0);
        } else if (first == "wall") {
            AddWall(number(1), number(2), number(3), number(4));
        } else if (first == "goal") {
            AddGoal(word(1), word(2), words.size() > 3 ? number(3) : 1);
        } else if (first == "room") {
            FinishRoom();
            _ballSize = words.size() > 1 ? number(1) : 1;
        } else if (first == "moves") {
            _data["_availableMoves"] = number(1);
        } else if (first == "stars") {
            _data["_levelStarsThresholds"] = {number(1), number(2), number(3)};
        } else if (first == "balls") {
            SetBalls({words.begin() + 1, words.end()});
        } else if (first == "first") {
            json::array tiers;
            for (std::size_t i = 1; i < words.size(); ++i) tiers.push_back(TierOf(words[i]));
            _shooter["_customSpawnPieces"] = tiers;
        } else if (first == "episode") {
            _level.episode = "level/backgrounds/" + word(1);
        } else if (first == "label") {
            const auto label = EnumFromText<LevelLabelingType>(word(1));
            if (!label) throw AuthoredLevelError("there is no label " + word(1));
            _level.label = *label;
        } else {
            throw AuthoredLevelError("nothing begins with " + first);
        }
    }

    void SetBalls(const Words& balls) {
        json::array weights;
        for (const std::string& ball : balls) {
            const Words parts = Split(ball, ':');
            const int tier = TierOf(parts[0]);
            if (weights.empty()) _shooter["_startTier"] = tier;
            if (tier != _shooter["_startTier"].as_int64() + std::int64_t(weights.size()))
                throw AuthoredLevelError("each ball must be twice the one before");
            weights.push_back(parts.size() > 1 ? NumberOf(parts[1]) : 1);
        }
        _shooter["_weightsPiecesBag"] = weights;
    }

    void AddGoal(const std::string& type, const std::string& piece, double amount) {
        if (type != "collect" && type != "reach") throw AuthoredLevelError("there is no goal to " + type);
        const int goalType = type == "reach" ? 1 : 0;
        _goals.push_back({{"_goalType", goalType}, {"_pieceDef", Piece(piece, -1)}, {"_amount", amount}});
    }

    // --- what stands on the board

    void AddPiece(const std::string& text, double x, double y, double angle) {
        constexpr double kTooNear = 0.5;
        if (std::abs(x) > kWidth / 2 || y < 0 || y > kHeight)
            throw AuthoredLevelError(fmt::format("{} at {:.2f} {:.2f} is outside the room", text, x, y));
        const json::object place = PositionAt(x, y - Depth());
        for (const json::value& other : _pieces)
            if (Distance(other.at("_position"), place) < kTooNear)
                throw AuthoredLevelError(fmt::format("{} at {:.2f} {:.2f} is in another's place", text, x, y));
        json::object piece = Piece(text, int(_pieces.size()) + 1);
        piece["_position"] = place;
        piece["_rotation"] = Turn(angle);
        _pieces.push_back(std::move(piece));
    }

    void AddWall(double x, double y, double length, double angle) {
        _templates.push_back(
            {{"_position", PositionAt(x, y - Depth())},
             {"_templateDefinition", {{"$type", "BoardWallDef, Popfield"}, {"_size", length}, {"_rotation", angle}}},
             {"TemplatePath", "level/objects/BoardWall"}});
    }

    double Depth() const { return kRoomDistance * double(_rooms.size()); }

    void FinishRoom() {
        for (std::size_t row = 0; row < _rows.size(); ++row) {
            const Words& cells = _rows[row];
            const double y = (double(_rows.size() - row) - 0.5) * kRowHeight;
            for (std::size_t i = 0; i < cells.size(); ++i)
                if (cells[i] != ".")
                    AddPiece(cells[i], kWidth * ((double(i) + 0.5) / double(cells.size()) - 0.5), y, 0);
        }
        _rows.clear();
        _rooms.push_back({{"_ballSizeFactor", _ballSize}, {"_goalsData", {{"_goals", std::exchange(_goals, {})}}}});
    }

    // The goals of the last room are those of the level.
    void Finish() {
        FinishRoom();
        json::object& last = _rooms.back().as_object();
        _data["_levelGoalsData"] = last["_goalsData"];
        last.erase("_goalsData");
        for (json::value& room : _rooms)
            room.as_object()["_levelBoardRef"] = _rooms.size() > 1 ? "level/boards/LongBoard" : "level/boards/Board";
        _data["_levelShooterData"] = _shooter;
        _data["_levelLayout"] = {{"_pieces", _pieces}, {"_templates", _templates}, {"_levelRooms", _rooms}};

        LevelData level;
        try {
            LevelReader().Read(level, _data);
        } catch (const LevelFileError& error) {
            throw AuthoredLevelError(fmt::format("{}:\n {}", error.what(), error.Place()));
        }
        if (level.LevelGoalsData().Goals().empty()) throw AuthoredLevelError("there is no goal");
        if (level.LevelShooterData().WeightsPiecesBag().empty())
            throw AuthoredLevelError("there are no balls to shoot");
        const json::object file{{"_levelData", LevelWriter::Write(level)}};
        _level.file = OnLinesOfTheirOwn(ToText(file), R"({"_pieceValue")");
    }

    // --- pieces

    json::object Piece(std::string text, int id) const {
        if (const auto named = _names.find(text); named != _names.end()) text = named->second;
        json::object piece{{"_id", id}};
        json::array layers;
        for (const std::string& part : Split(text, '+')) layers.push_back(Layer(part, piece));
        piece["_pieceLayerDefinitions"] = layers;
        return piece;
    }

    // "64", "Box3", "Pig:4,8" or "Box{"_half":true}".
    static json::object Layer(const std::string& part, json::object& piece) {
        if (IsDigit(part[0])) {
            piece["_pieceValue"] = ValueOf(part);
            return {{"$type", "PieceLayerMergeDef, Popfield"}};
        }
        const auto definition = PieceLayerDefsFactory::CreatePieceLayerDef(KindOf(part));
        json::object layer{{"$type", json::string(FormatClass<PieceLayerDef>::Of(*definition).name)}};

        const std::size_t brace = std::min(part.find('{'), part.size());
        const std::size_t nameEnd = EnumText(definition->LayerType()).size();
        const std::string more = part.substr(nameEnd, brace - nameEnd);
        if (!more.empty() && IsDigit(more[0])) {
            layer["_health"] = NumberOf(more);
        } else if (more.starts_with(':') && dynamic_cast<PieceLayerBallEaterDefBase*>(definition.get())) {
            json::array eaten;
            for (const std::string& label : Split(more.substr(1), ',')) eaten.push_back(ValueOf(label));
            layer["_ballsToEat"] = eaten;
        } else if (more.starts_with(':')) {
            piece["_pieceValue"] = ValueOf(more.substr(1));
        } else if (!more.empty()) {
            throw AuthoredLevelError("this isn't understood: " + more);
        }
        if (brace == part.size()) return layer;
        const auto members = ParseJson(part.substr(brace));
        if (!members || !members->is_object()) throw AuthoredLevelError("this isn't understood: " + part.substr(brace));
        for (const auto& [name, value] : members->get_object()) layer[name] = value;
        return layer;
    }

    // The longest name that it begins with, for there are Box and BoxMetal.
    static PieceLayerTypes KindOf(const std::string& part) {
        std::pair<std::string_view, PieceLayerTypes> longest;
        for (const auto& named : EnumNames<PieceLayerTypes>::kAll)
            if (part.starts_with(named.first) && named.first.size() > longest.first.size()) longest = named;
        if (longest.first.empty()) throw AuthoredLevelError("there is no piece " + part);
        return longest.second;
    }

    AuthoredLevel _level;
    std::map<std::string, std::string> _names;
    json::object _data{{"_levelStarsThresholds", {500, 1000, 2000}}}, _shooter;
    json::array _pieces, _templates, _rooms;

    // of the room at hand
    json::array _goals;
    std::vector<Words> _rows;
    double _ballSize = 1;
};
}  // namespace

AuthoredLevel AuthoredLevel::Read(const std::string& text) { return SourceReader().Read(text); }

std::string AuthoredLevel::Progression(const std::map<std::string, AuthoredLevel>& levels) {
    json::array episodes;
    for (const auto& [name, level] : levels) {
        if (!level.episode.empty() || episodes.empty())
            episodes.push_back({{"_bgSpriteReference", level.episode}, {"_episodeLevels", json::array()}});
        episodes.back()
            .at("_episodeLevels")
            .as_array()
            .push_back({{"levelRef", "levels/" + name}, {"LevelLabelingType", json::string(EnumText(level.label))}});
    }
    const json::object file{{"class", "LevelsProgressionData"}, {"_episodes", episodes}};
    return OnLinesOfTheirOwn(ToText(file), R"({"levelRef")");
}
