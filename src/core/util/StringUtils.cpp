/*
 * Builds and takes apart queries and addresses, matches wildcards, and turns text into other
 * forms. Strings are handled as UTF-8 bytes; GetBytes, GetString and ToLiteral go through UTF-16
 * with the converters below. Query reading and server parsing share Split, while wildcard matching
 * goes back and forth between GlobMatch and MatchesWithin. Case is ignored for ASCII letters only.
 */
#include "core/util/StringUtils.h"

#include <charconv>
#include <ranges>

#include "core/time/DateTime.h"

namespace {
// The parts are views into the text, which must outlive them. Empty parts are kept: "a::b" gives
// "a", "" and "b".
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (const auto part : std::views::split(text, separator)) parts.emplace_back(part.begin(), part.end());
    // The split view yields nothing for an empty text; this keeps pieces[0] valid for the callers.
    if (text.empty()) parts.emplace_back();
    return parts;
}

char Upper(char c) { return c >= 'a' && c <= 'z' ? char(c - 'a' + 'A') : c; }

bool IsPlainInUri(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
           std::string_view("-_.~").find(c) != std::string_view::npos;
}

// Works byte by byte, so a character beyond ASCII becomes several escapes: "é" is %C3%A9. The cast
// to unsigned keeps such bytes from being formatted as negative numbers.
std::string EscapeUri(std::string_view text) {
    std::string escaped;
    for (const char c : text) {
        if (IsPlainInUri(c))
            escaped += c;
        else
            escaped += fmt::format("%{:02X}", std::uint8_t(c));
    }
    return escaped;
}

std::string UnescapeUri(std::string_view text) {
    std::string plain;
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::uint8_t code = 0;
        const char* const digits = text.data() + i + 1;
        // Both digits must be there and be hexadecimal, or the percent sign is kept as it is: "%2"
        // and "%4g" come out unchanged. A plus sign isn't turned into a space.
        if (text[i] == '%' && i + 2 < text.size() && std::from_chars(digits, digits + 2, code, 16).ptr == digits + 2) {
            plain += char(code);
            i += 2;
        } else {
            plain += text[i];
        }
    }
    return plain;
}

// What isn't well-formed becomes the replacement character.
std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (std::size_t i = 0; i < text.size();) {
        const std::uint8_t first = text[i++];
        // How many bytes should follow the first one; -1 marks a byte that can't begin a
        // character. As read never equals -1, the test after the loop replaces it.
        const int following = first < 0x80 ? 0 : first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : -1;
        // The mask strips the length bits from the first byte. For C3 A9, C3 leaves 3, and 3 << 6
        // | 0x29 is 0xE9.
        char32_t code = following <= 0 ? first : first & (0x3F >> following);
        int read = 0;
        // Stops at a byte that doesn't continue the character, without consuming it, so reading
        // resumes there after the replacement.
        for (; read < following && i < text.size() && (text[i] & 0xC0) == 0x80; ++read)
            code = code << 6 | (text[i++] & 0x3F);
        if (read != following || code > 0x10FFFF) code = 0xFFFD;
        if (code < 0x10000) {
            units += char16_t(code);
        } else {
            // Codes above 0xFFFF take two units of ten bits each: 0x1F600 becomes 0xD83D and
            // 0xDE00.
            units += char16_t(0xD800 + ((code - 0x10000) >> 10));
            units += char16_t(0xDC00 + ((code - 0x10000) & 0x3FF));
        }
    }
    return units;
}

void AppendUtf8(std::string& text, char32_t code) {
    if (code < 0x80) {
        text += char(code);
        return;
    }
    const int following = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    // The shift makes the length mark, C0, E0 or F0 for one, two or three following bytes. 0x20AC
    // has two and is written as E2 82 AC.
    text += char((0xFF00 >> (following + 1) & 0xFF) | code >> (6 * following));
    for (int i = following - 1; i >= 0; --i) text += char(0x80 | (code >> (6 * i) & 0x3F));
}

std::string ToUtf8(std::u16string_view units) {
    std::string text;
    for (std::size_t i = 0; i < units.size(); ++i) {
        char32_t code = units[i];
        const bool isPair =
            code >= 0xD800 && code < 0xDC00 && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000;
        // Undoes the split made in ToUtf16; ++i skips the second unit, which is used up here.
        if (isPair) code = 0x10000 + ((code - 0xD800) << 10) + (units[++i] - 0xDC00);
        AppendUtf8(text, code);
    }
    return text;
}

bool MatchesWithin(std::string_view pattern, std::string_view value) {
    std::size_t i = 0;
    for (; i < pattern.size(); ++i) {
        if (pattern[i] == StringUtils::WildcardMultiChar) {
            for (std::size_t k = value.size() + 1; k-- > i;)
                if (StringUtils::GlobMatch(pattern.substr(i + 1), value.substr(k))) return true;
            return false;
        }
        if (i >= value.size()) return false;
        if (pattern[i] != StringUtils::WildcardOneChar && Upper(pattern[i]) != Upper(value[i])) return false;
    }
    // The value must be used up too, so "ab" doesn't match "abc".
    return i == value.size();
}
}  // namespace

// The map decides the order: the pairs come out sorted by key.
std::string StringUtils::DictionaryToQuery(const std::map<std::string, std::string>& values) {
    std::string query;
    for (const auto& [key, value] : values) query += fmt::format("{}{}={}", query.empty() ? "" : "&", key, value);
    return query;
}

std::map<std::string, std::string> StringUtils::QueryToDictionary(std::string_view query) {
    std::map<std::string, std::string> values;
    // Splitting comes before unescaping, so an escaped "&" or "=" stays part of its key or value.
    // "a=1&&b" gives a = "1" and an empty b; of a repeated key the last value stays.
    for (const std::string_view part : Split(query, QuerySeparator)) {
        const auto pieces = Split(part, QueryAssign);
        if (!part.empty()) values[UnescapeUri(pieces[0])] = pieces.size() > 1 ? UnescapeUri(pieces[1]) : "";
    }
    return values;
}

// Each pair begins with "&", so the result is meant to follow a query that has already begun.
// Order and repeated keys are kept.
std::string StringUtils::GetJoinedUrlParams(const Pairs& parameters) {
    std::string joined;
    for (const auto& [key, value] : parameters) joined += fmt::format("&{}={}", key, EscapeUri(value));
    return joined;
}

std::string StringUtils::FixBaseUri(std::string_view uri) { return std::string(uri) + (EndsWith(uri, "/") ? "" : "/"); }

std::string StringUtils::CombineUri(std::string_view base, std::string_view relative) {
    // Drops all leading slashes, so "base/" and "//a" give "base/a". When nothing else is left,
    // the search returns npos, and min cuts that to the length remove_prefix allows.
    relative.remove_prefix(std::min(relative.find_first_not_of(UriSeparator), relative.size()));
    return FixBaseUri(base).append(relative);
}

std::pair<std::string, int> StringUtils::ParseServer(std::string_view input) {
    const auto pieces = Split(input, ServerSeparator);
    const std::string_view number = pieces.size() > 1 ? pieces[1] : "";
    int port = 0;
    // The number must reach the end of its piece: "host:80x" gives port 0, as do a missing port
    // and one too large for an int.
    if (std::from_chars(number.data(), number.data() + number.size(), port).ptr != number.data() + number.size())
        port = 0;
    return {std::string(pieces[0]), port};
}

// Holds in both directions, so "c" and "abc" pass in either order, and an empty text passes with
// anything.
bool StringUtils::EndsWith(std::string_view a, std::string_view b) { return a.ends_with(b) || b.ends_with(a); }
bool StringUtils::StartsWith(std::string_view a, std::string_view b) { return a.starts_with(b) || b.starts_with(a); }

bool StringUtils::Contains(std::string_view source, std::string_view part, Comparison comparison) {
    const auto isSame = [comparison](char a, char b) {
        return comparison == Comparison::IgnoreCase ? Upper(a) == Upper(b) : a == b;
    };
    // An empty part counts as contained. It needs its own test because the search returns an empty
    // range for it, just as for no match.
    return part.empty() || !std::ranges::search(source, part, isSame).empty();
}

bool StringUtils::IsWildcard(std::string_view path) { return path.find_first_of("?*") != std::string_view::npos; }

bool StringUtils::GlobMatch(std::string_view pattern, std::string_view value) {
    if (pattern.find(WildcardDeep) == std::string_view::npos)
        return std::ranges::count(pattern, UriSeparator) == std::ranges::count(value, UriSeparator) &&
               MatchesWithin(pattern, value);

    std::string acrossFolders(pattern);
    for (std::size_t at = 0; (at = acrossFolders.find(WildcardDeep, at)) != std::string::npos; ++at)
        acrossFolders.erase(at, 1);
    return MatchesWithin(acrossFolders, value);
}

// Doesn't convert: the closing Z is true only if the caller passes UTC.
std::string StringUtils::GetIsoTimeStr(const DateTime& time) {
    return fmt::format("{:04}{:02}{:02}T{:02}{:02}{:02}Z", time.Year(), time.Month(), time.Day(), time.Hour(),
                       time.Minute(), time.Second());
}

std::string StringUtils::GetIsoTimeStr(std::string_view yyyyMMdd) {
    int date = 0;
    const char* const end = yyyyMMdd.data() + yyyyMMdd.size();
    // from_chars accepts a minus sign, so eight characters such as "-1234567" have to be turned
    // away by the sign test.
    if (yyyyMMdd.size() != 8 || std::from_chars(yyyyMMdd.data(), end, date).ptr != end || date < 0) return {};
    // 20240131 is taken apart into 2024, 1 and 31. ok() knows the length of months, so 20240230
    // gives an empty text.
    const std::chrono::year_month_day day(std::chrono::year(date / 10000), std::chrono::month(date / 100 % 100),
                                          std::chrono::day(date % 100));
    return day.ok() ? GetIsoTimeStr(DateTime(date / 10000, date / 100 % 100, date % 100)) : "";
}

// "A" becomes 41 00; a character beyond 0xFFFF takes four bytes.
std::vector<std::uint8_t> StringUtils::GetBytes(std::string_view text) {
    std::vector<std::uint8_t> bytes;
    for (const char16_t unit : ToUtf16(text)) {
        bytes.push_back(std::uint8_t(unit & 0xFF));
        bytes.push_back(std::uint8_t(unit >> 8));
    }
    return bytes;
}

std::string StringUtils::GetString(const std::vector<std::uint8_t>& bytes) {
    std::u16string units;
    // A last byte without a partner is dropped.
    for (std::size_t i = 0; i + 1 < bytes.size(); i += 2) units += char16_t(bytes[i] | bytes[i + 1] << 8);
    return ToUtf8(units);
}

std::string StringUtils::ToLiteral(std::string_view text) {
    // The two texts run in parallel: the character at a position in the first is written as a
    // backslash and the letter at that position in the second. The length of 11 is needed because
    // the first text begins with a zero, where it would otherwise end.
    static constexpr std::string_view kNamed("\0\a\b\t\n\v\f\r\"'\\", 11), kNames = "0abtnvfr\"'\\";
    std::string literal = "\"";
    for (const char16_t unit : ToUtf16(text)) {
        // The limit of 128 comes before the cast, which could otherwise turn a larger unit into
        // one of the named characters.
        const std::size_t named = unit < 128 ? kNamed.find(char(unit)) : std::string_view::npos;
        if (named != std::string_view::npos)
            literal.append({'\\', kNames[named]});
        else if (unit >= 32 && unit <= 126)
            literal += char(unit);
        else
            literal += fmt::format("\\u{:04x}", int(unit));
    }
    return literal + "\"";
}

std::string StringUtils::DictToString(const Pairs& pairs, std::string_view format) {
    std::string text;
    // The default form leaves a space after the last pair too: "a='1' b='2' ". A given format is
    // checked only when it runs, and fmt throws if it is malformed.
    for (const auto& [key, value] : pairs)
        text += fmt::format(fmt::runtime(format.empty() ? "{0}='{1}' " : format), key, value);
    return text;
}

std::string StringUtils::Join(const std::vector<std::string>& items, std::string_view separator) {
    return fmt::format("{}", fmt::join(items, separator));
}
