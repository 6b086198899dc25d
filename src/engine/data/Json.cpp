/*
 * Writes JSON values as compact text and parses text back into them. Writing descends through the
 * value and appends to one string, so nested parts need no strings of their own. Parsing accepts
 * exactly one value with blanks around it, and otherwise tells the line where it stopped.
 */
#include "engine/data/Json.h"

#include <charconv>
#include <cmath>

namespace {
void AppendQuoted(std::string& out, std::string_view text) {
    out += '"';
    for (const char c : text) {
        switch (c) {
            case '"': out += "\\\""; break;
            case '\\': out += "\\\\"; break;
            case '\n': out += "\\n"; break;
            case '\r': out += "\\r"; break;
            case '\t': out += "\\t"; break;
            default:
                // Where char is signed, the bytes of a letter beyond ASCII are negative and would
                // pass for control characters without the cast. They go out unchanged.
                if (static_cast<unsigned char>(c) < 0x20)
                    out += fmt::format("\\u{:04x}", int(c));
                else
                    out += c;
        }
    }
    out += '"';
}

template <class Number>
void AppendNumber(std::string& out, Number number) {
    // Room enough for the longest results: 20 characters for a 64-bit integer, 24 for a double in
    // its shortest form.
    char text[32];
    out.append(text, std::to_chars(text, text + sizeof text, number).ptr);
}
}  // namespace

void AppendText(std::string& out, const json::value& value) {
    switch (value.kind()) {
        case json::kind::null: out += "null"; return;
        case json::kind::bool_: out += value.get_bool() ? "true" : "false"; return;
        case json::kind::int64: AppendNumber(out, value.get_int64()); return;
        case json::kind::uint64: AppendNumber(out, value.get_uint64()); return;
        case json::kind::double_:
            if (std::isfinite(value.get_double()))
                AppendNumber(out, value.get_double());
            else
                out += "0";  // JSON has no such number; a file with one could never be read again
            return;
        case json::kind::string: AppendQuoted(out, value.get_string()); return;
        case json::kind::array: {
            out += '[';
            bool first = true;
            for (const auto& element : value.get_array()) {
                // The exchange yields true for the first element alone, so a comma stands before
                // each later one and none trails.
                if (!std::exchange(first, false)) out += ',';
                AppendText(out, element);
            }
            out += ']';
            return;
        }
        case json::kind::object: {
            out += '{';
            bool first = true;
            for (const auto& [name, member] : value.get_object()) {
                if (!std::exchange(first, false)) out += ',';
                AppendQuoted(out, name);
                out += ':';
                AppendText(out, member);
            }
            out += '}';
            return;
        }
    }
}

std::string ToText(const json::value& value) {
    std::string out;
    AppendText(out, value);
    return out;
}

std::optional<json::value> ParseJson(std::string_view text, std::string* error) {
    json::parse_options options;
    options.allow_invalid_utf8 = true;  // one name cut in the middle of a letter must not spoil a whole save
    options.max_depth = 256;            // a tree of objects takes two for each level of its own
    json::stream_parser parser({}, options);
    json::error_code problem;
    // Stops once a value is complete and returns how much it took, which leaves the rest to the
    // check below: in "{} x" the x becomes extra data.
    const std::size_t read = parser.write_some(text.data(), text.size(), problem);
    // Only here does text that ends too early, such as "[1,", become an error, and a number at the
    // very end count as complete, since more digits might have followed.
    if (!problem) parser.finish(problem);
    const std::size_t end = text.find_first_not_of(" \t\r\n", read);
    if (!problem && end != std::string_view::npos) problem = json::error::extra_data;
    if (!problem) return parser.release();

    if (error) {
        const auto line = 1 + std::count(text.begin(), text.begin() + read, '\n');
        *error = fmt::format("line {}: {}", line, problem.message());
    }
    return std::nullopt;
}

const json::value* FindMember(const json::value& object, std::string_view name) {
    return object.is_object() ? object.get_object().if_contains(name) : nullptr;
}

// Prints the float in its shortest form and reads that text as a double: 0.1f becomes 0.1, where a
// plain cast gives 0.10000000149011612.
double ShortestDouble(float number) {
    char text[32];
    const char* end = std::to_chars(text, text + sizeof text, number).ptr;
    double exact = number;
    std::from_chars(text, end, exact);
    return exact;
}
