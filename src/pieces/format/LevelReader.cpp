/*
 * Converts the single values of a level file and holds them to their bounds, while the templates
 * of the class walk the records and lists around them. That walk pushes a step onto _path for a
 * member, then picks a Read by the member's type. The numeric Reads check the JSON type first and
 * then the bounds, which are looked up by the name in the last step, so _path must not be empty
 * there. Whatever doesn't fit goes to Fail, which turns _path into the place and throws.
 */
#include "pieces/format/LevelReader.h"

#include <bit>

#include "pieces/PieceValue.h"

namespace {
// What a level may ask for, by the member that asks. All other numbers are only kept from being absurd.
struct Limits {
    std::string_view member;
    double least, most;
};
constexpr Limits kLimits[] = {
    {"_availableMoves", 0, 10'000},
    {"_id", -1'000'000'000, 1'000'000'000},  // later pieces count on from the highest
    {"_amount", 0, 1'000},                   // of a goal, or of pieces dropped at once
    {"_health", 0, 100},
    {"_overridedHealth", 0, 100},
    {"_size", 0, 100},
    {"_ballSizeFactor", 0.1, 10},
    {"_pieceScale", -1, 100},
    {"_startTier", 1, 1'000},
    {"_customSpawnPieces", 0, 1'000},
    {"_length", 0, 100},
    {"_rigidLength", 0, 100},
    {"_flexibleLength", 0, 50},
    {"_repetitions", 0, 10'000},
    {"_convertAmount", 0, 100},
    {"_weightsPiecesBag", 0, 1'000'000},
    {"_probWeightsByTier", 0, 1'000'000},
    {"_probWeight", 0, 1'000'000},
    {"_probabilityToBeSpawned", 0, 1'000'000},
};
constexpr double kMostOfAny = 100'000;

// How long a list may be.
constexpr std::pair<std::string_view, std::size_t> kLongest[] = {
    {"_pieces", 600}, {"_templates", 300}, {"_levelRooms", 20}, {"_pieceLayerDefinitions", 20}};
constexpr std::size_t kLongestOfAny = 2'000;
}  // namespace

// Goes from the innermost step outwards, one to a line: a wrong _health in the fourth item of
// _pieces gives "_health", then " _pieces[3]".
void LevelReader::Fail(const std::string& problem) const {
    std::string place;
    for (auto step = _path.rbegin(); step != _path.rend(); ++step) {
        if (!place.empty()) place += "\n ";
        place += step->member;
        if (step->index >= 0) place += fmt::format("[{}]", step->index);
    }
    throw LevelFileError(problem, place);
}

void LevelReader::Read(bool& value, const json::value& from) {
    if (!from.is_bool()) Fail("true or false is expected");
    value = from.get_bool();
}

void LevelReader::Read(int& value, const json::value& from) {
    json::error_code problem;
    // The conversion reports a problem for fractions and for what an int can't hold: 2.0 passes as
    // 2, while 2.5 and 3000000000 fail.
    const int number = from.is_number() ? from.to_number<int>(problem) : 0;
    if (!from.is_number() || problem) Fail("a whole number is expected");
    CheckLimits(number);
    value = number;
}

void LevelReader::Read(float& value, const json::value& from) {
    if (!from.is_number()) Fail("a number is expected");
    const double number = from.to_number<double>();
    // Negated so that a NaN, for which the comparison is false, fails as well.
    if (!(std::abs(number) <= kMostOfAny)) Fail("the number is out of all bounds");
    CheckLimits(number);
    value = float(number);
}

void LevelReader::Read(std::string& path, const json::value& from) {
    if (from.is_null()) return path.clear();
    if (!from.is_string()) Fail("a text is expected");
    path = std::string_view(from.get_string());
    // Two dots are refused wherever they stand, so even "a..b" fails.
    if (path.starts_with('/') || path.find("..") != path.npos || path.find_first_of("\\:") != path.npos)
        Fail("a path can't leave the assets");
}

void LevelReader::Read(Quat& value, const json::value& from) {
    // Starts from the present value, so parts that the file leaves out keep theirs; the length is
    // then tested on the result.
    Vec4 parts(value.x, value.y, value.z, value.w);
    Read(parts, from);
    if (std::abs(glm::length(parts) - 1) > 0.01f) Fail("it is no rotation");
    value = Quat(parts.w, parts.x, parts.y, parts.z);
}

const char* LevelReader::Problem(const PieceValue& value) {
    const int number = value.PieceValueInScale();
    // A power of two has a single bit set: 64 passes, 96 has two and fails. The range comes first,
    // so the cast never meets a negative number.
    return number >= 2 && number <= 2048 && std::has_single_bit(unsigned(number)) ? nullptr : "no ball has that number";
}

void LevelReader::CheckLimits(double number) const {
    for (const Limits& limits : kLimits)
        if (limits.member == _path.back().member && (number < limits.least || number > limits.most))
            Fail(fmt::format("it must lie between {} and {}", limits.least, limits.most));
}

// Called before the first item is made, so a list that is too long fails early: 600 _pieces pass,
// 601 don't.
void LevelReader::CheckLength(std::size_t items) const {
    const auto own = std::ranges::find(kLongest, _path.back().member, [](const auto& limit) { return limit.first; });
    const std::size_t most = own == std::end(kLongest) ? kLongestOfAny : own->second;
    if (items > most) Fail(fmt::format("the list has {} items, but at most {} are possible", items, most));
}
