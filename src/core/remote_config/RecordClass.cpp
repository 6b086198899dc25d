#include "core/remote_config/RecordClass.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <stdexcept>

#include "core/remote_config/ModelProcessor.h"

std::map<std::string, RecordClass, std::less<>>& RecordClass::All() {
    static std::map<std::string, RecordClass, std::less<>> classes;
    return classes;
}

const RecordClass* RecordClass::Find(std::string_view name) {
    const auto found = All().find(name);
    return found == All().end() ? nullptr : &found->second;
}

namespace {
[[noreturn]] void Refuse(const json::value& cell, std::string_view kind) {
    throw std::invalid_argument(fmt::format("{} isn't {}", ToText(cell), kind));
}

template <class Number>
std::optional<Number> NumberIn(std::string_view text) {
    Number number;
    const char* end = text.data() + text.size();
    const auto [rest, problem] = std::from_chars(text.data(), end, number);
    return problem == std::errc() && rest == end ? std::optional(number) : std::nullopt;
}

bool IsWord(std::string_view text, std::string_view lowerCaseWord) {
    return std::ranges::equal(text, lowerCaseWord, {}, [](unsigned char c) { return std::tolower(c); });
}
}  // namespace

void ReadCell(bool& field, const json::value& cell) {
    if (cell.is_bool()) {
        field = cell.get_bool();
    } else if (cell.is_number()) {
        field = cell.to_number<double>() != 0;
    } else if (cell.is_string() && (IsWord(cell.get_string(), "true") || IsWord(cell.get_string(), "false"))) {
        field = cell.get_string().size() == 4;
    } else if (cell.is_null()) {
        field = false;
    } else {
        Refuse(cell, "true or false");
    }
}

void ReadCell(int& field, const json::value& cell) {
    std::optional<double> number;
    if (cell.is_null()) number = 0;
    if (cell.is_number()) number = std::nearbyint(cell.to_number<double>());  // a half goes to the even neighbour
    if (cell.is_string()) number = NumberIn<int>(cell.get_string());
    using Limits = std::numeric_limits<int>;
    if (!number || !(*number >= Limits::min() && *number <= Limits::max())) Refuse(cell, "a whole number");
    field = int(*number);
}

void ReadCell(float& field, const json::value& cell) {
    std::optional<float> number;
    if (cell.is_null()) number = 0.f;
    if (cell.is_number()) number = cell.to_number<float>();
    if (cell.is_string()) number = NumberIn<float>(cell.get_string());
    if (!number) Refuse(cell, "a number");
    field = *number;
}

void ReadCell(std::string& field, const json::value& cell) {
    if (cell.is_structured() || cell.is_null()) Refuse(cell, "a text");
    field = IdOf(cell);
}

std::string IdOf(const json::value& cell) { return cell.is_string() ? std::string(cell.get_string()) : ToText(cell); }

const IConfigModel* FindRecord(const std::string& className, const json::value& id) {
    return ModelProcessor::GetConfigModelObject(className, IdOf(id));
}
