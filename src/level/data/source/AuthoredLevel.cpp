/*
 * Compiles the line-based source of a level into the JSON text of its file, and a set of such
 * levels into the text of the progression. SourceReader collects names first, then takes the lines
 * in order, gathering rows, goals and fixtures for the current room. Each room line, and finally
 * the end of the text, closes that room and moves what was gathered into the draft and the room
 * list. Finish then assembles the data, reads it as a level and writes that out.
 */
#include "level/data/source/AuthoredLevel.h"

#include <sstream>

#include "level/data/format/LevelData.h"
#include "level/data/source/LevelDraft.h"
#include "pieces/format/LevelReader.h"
#include "pieces/format/LevelWriter.h"

namespace {
// For those who compare two versions of a file.
std::string OnLinesOfTheirOwn(std::string text, std::string_view startOfObject) {
    // After the insertion the match starts one further on, so the step is its length plus one;
    // otherwise the same match would be found forever.
    for (std::size_t at = 0; (at = text.find(startOfObject, at)) != text.npos; at += startOfObject.size() + 1)
        text.insert(at, 1, '\n');
    return text + "\n";
}

// One line after the other fills the members of the level's file.
class SourceReader {
public:
    AuthoredLevel Read(const std::string& text) {
        std::vector<SourceLine> lines;
        std::istringstream stream(text);
        for (std::string line; std::getline(stream, line);) lines.emplace_back(line);
        // Names are entered before any other line is read, so a piece may use a short name that is
        // defined further down.
        for (const SourceLine& line : lines)
            if (IsName(line)) _draft.Name(line.Word(0), line.Word(2));
        for (std::size_t i = 0; i < lines.size(); ++i) AtLine(int(i) + 1, [&] { ReadLine(lines[i], int(i) + 1); });
        Finish();
        // Moves the result out, so a reader serves for one text only.
        return std::move(_level);
    }

private:
    static bool IsName(const SourceLine& line) { return line.Count() == 3 && line.Word(1) == "="; }

    template <class Call>
    static void AtLine(int number, const Call& call) {
        try {
            call();
        } catch (const AuthoredLevelError& error) {
            // Puts the line number in front, counted from 1. FinishRoom uses this too, for lines
            // that it runs later.
            throw AuthoredLevelError(fmt::format("line {}: {}", number, error.what()));
        }
    }

    void ReadLine(const SourceLine& line, int lineNumber) {
        if (line.Count() == 0 || IsName(line)) return;
        const std::string& first = line.Word(0);
        const auto word = [&line](int index) { return line.Word(index); };
        const auto number = [&line](int index) { return line.Number(index); };

        if (first == "|") {
            // Three words are the least: the opening bar, one cell and the closing bar. The first
            // and last are then dropped, so "| . B |" is kept as ". B".
            if (line.Count() < 3 || line.From(line.Count() - 1) != SourceLine::Words{"|"})
                throw AuthoredLevelError("a row ends with |");
            _rows.push_back(line.From(1));
            _rows.back().pop_back();
        } else if (first == "at") {
            _draft.AddPiece(word(3), number(1), number(2), line.Number(4, 0));
        } else if (SourceLines::Find(first)) {
            // Kept until the room is finished, so that fixtures run after all its pieces are in
            // the draft, wherever their lines stand.
            _fixtures.emplace_back(lineNumber, line);
        } else if (first == "goal") {
            AddGoal(word(1), word(2), line.Number(3, 1));
        } else if (first == "room") {
            // The room above must be closed before the draft begins the next and before its ball
            // size is overwritten.
            FinishRoom();
            _draft.BeginRoom();
            _ballSize = line.Number(1, 1);
        } else if (first == "moves") {
            _data["_availableMoves"] = number(1);
        } else if (first == "stars") {
            // Stored one lower because a score has to exceed the threshold: 500 is written as 499.
            _data["_levelStarsThresholds"] = {number(1) - 1, number(2) - 1, number(3) - 1};  // which it must pass
        } else if (first == "balls") {
            SetBalls(line.From(1));
        } else if (first == "first") {
            json::array tiers;
            for (const std::string& ball : line.From(1)) tiers.push_back(LevelDraft::ValueOf(ball).GetTierGlobal());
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

    void SetBalls(const SourceLine::Words& balls) {
        json::array weights;
        for (const std::string& ball : balls) {
            const SourceLine::Words parts = SourceLine::Split(ball, ':');
            if (parts.empty()) throw AuthoredLevelError("a ball is expected, not " + ball);
            const int tier = LevelDraft::ValueOf(parts[0]).GetTierGlobal();
            if (weights.empty()) _shooter["_startTier"] = tier;
            // The file holds only the first tier and a list of weights, so tiers can't have gaps.
            // For "2:5 4:3 8:1", if 2 has tier t, then 4 must have t+1 and 8 t+2, and the weights
            // are 5, 3, 1.
            if (tier != _shooter["_startTier"].as_int64() + std::int64_t(weights.size()))
                throw AuthoredLevelError("each ball must be twice the one before");
            // A ball without a number behind it gets weight 1.
            weights.push_back(parts.size() > 1 ? SourceLine::NumberOf(parts[1]) : 1);
        }
        _shooter["_weightsPiecesBag"] = weights;
    }

    void AddGoal(const std::string& type, const std::string& piece, double amount) {
        if (type != "collect" && type != "reach") throw AuthoredLevelError("there is no goal to " + type);
        const int goalType = type == "reach" ? 1 : 0;
        _goals.push_back({{"_goalType", goalType}, {"_pieceDef", _draft.Piece(piece, -1)}, {"_amount", amount}});
    }

    // --- what stands on the board

    void FinishRoom() {
        constexpr double kRowHeight = LevelDraft::kWidth / 7;
        for (std::size_t row = 0; row < _rows.size(); ++row) {
            const SourceLine::Words& cells = _rows[row];
            // Rows are counted from the floor, and pieces sit in the middle of theirs. With two
            // rows the first lies at 1.5 row heights and the last at 0.5.
            const double y = (double(_rows.size() - row) - 0.5) * kRowHeight;
            // Cells share the full width around 0, however many there are. With 7 of them the
            // first is at -3/7 of the width, the fourth at 0 and the last at 3/7.
            for (std::size_t i = 0; i < cells.size(); ++i)
                if (cells[i] != ".")
                    _draft.AddPiece(cells[i], LevelDraft::kWidth * ((double(i) + 0.5) / double(cells.size()) - 0.5), y);
        }
        _rows.clear();
        // The exchange, like the one for the goals below, leaves an empty list for the next room.
        for (const auto& [number, line] : std::exchange(_fixtures, {}))
            AtLine(number, [&] { SourceLines::Find(line.Word(0))->run(_draft, line); });
        _rooms.push_back({{"_ballSizeFactor", _ballSize}, {"_goalsData", {{"_goals", std::exchange(_goals, {})}}}});
    }

    // The goals of the last room are those of the level.
    void Finish() {
        // No room line follows the last room, so it is closed here; this also ensures that _rooms
        // isn't empty.
        FinishRoom();
        json::object& last = _rooms.back().as_object();
        // Copied to the level before being erased from the room, so that these goals stand in one
        // place only.
        _data["_levelGoalsData"] = last["_goalsData"];
        last.erase("_goalsData");
        // The board depends on the number of rooms, which is known only now.
        for (json::value& room : _rooms)
            room.as_object()["_levelBoardRef"] = _rooms.size() > 1 ? "level/boards/LongBoard" : "level/boards/Board";
        _data["_levelShooterData"] = _shooter;
        _data["_levelLayout"] = {
            {"_pieces", _draft.Pieces()}, {"_templates", _draft.Objects()}, {"_levelRooms", _rooms}};

        LevelData level;
        try {
            // Going through the reader and the writer means that the file holds what the game's
            // own reader understood, and that its errors show up while compiling.
            LevelReader().Read(level, _data);
        } catch (const LevelFileError& error) {
            throw AuthoredLevelError(fmt::format("{}:\n {}", error.what(), error.Place()));
        }
        if (level.LevelGoalsData().Goals().empty()) throw AuthoredLevelError("there is no goal");
        if (level.LevelShooterData().WeightsPiecesBag().empty())
            throw AuthoredLevelError("there are no balls to shoot");
        const json::object file{{"_levelData", LevelWriter::Write(level)}};
        // Gives each object that begins with _pieceValue its own line; this depends on that key
        // being written first.
        _level.file = OnLinesOfTheirOwn(ToText(file), R"({"_pieceValue")");
    }

    AuthoredLevel _level;
    LevelDraft _draft;
    // These thresholds apply when a source has no stars line, and equal "stars 500 1000 2000".
    json::object _data{{"_levelStarsThresholds", {499, 999, 1999}}}, _shooter;
    json::array _rooms;

    // of the room at hand
    json::array _goals;
    std::vector<SourceLine::Words> _rows;
    std::vector<std::pair<int, SourceLine>> _fixtures;  // with the numbers of their lines
    double _ballSize = 1;
};
}  // namespace

AuthoredLevel AuthoredLevel::Read(const std::string& text) { return SourceReader().Read(text); }

std::string AuthoredLevel::Progression(const std::map<std::string, AuthoredLevel>& levels) {
    json::array episodes;
    // The map sorts by name as text, and that is the order of play: "003" comes before "010", but
    // "10" before "9".
    for (const auto& [name, level] : levels) {
        // The first level opens an episode even if it names no picture; later ones without a
        // picture join the episode before them.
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
