#pragma once
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class DateTime;

class StringUtils {
public:
    static constexpr char QuerySeparator = '&', QueryAssign = '=', WildcardMultiChar = '*', WildcardOneChar = '?';
    static constexpr char UriSeparator = '/', ServerSeparator = ':';
    static constexpr std::string_view WildcardDeep = "**", DefaultJoinSeparator = ", ";

    using Pairs = std::vector<std::pair<std::string, std::string>>;

    // --- addresses
    static std::string DictionaryToQuery(const std::map<std::string, std::string>& values);  // nothing is escaped
    static std::map<std::string, std::string> QueryToDictionary(std::string_view query);
    static std::string GetJoinedUrlParams(const Pairs& parameters);  // "&a=1%202"; keys aren't escaped
    static std::string FixBaseUri(std::string_view uri);             // ends in a slash
    static std::string CombineUri(std::string_view base, std::string_view relative);
    static std::pair<std::string, int> ParseServer(std::string_view input);  // address and port

    // --- matching. True as well when the first text is the longer one.
    static bool EndsWith(std::string_view a, std::string_view b);
    static bool StartsWith(std::string_view a, std::string_view b);
    enum class Comparison { Ordinal, IgnoreCase };
    static bool Contains(std::string_view source, std::string_view part, Comparison comparison);
    static bool IsWildcard(std::string_view path);
    // '?' is any character, '*' any number of them within one folder, "**" across folders. Case doesn't matter.
    static bool GlobMatch(std::string_view pattern, std::string_view value);

    // --- forms
    static std::string GetIsoTimeStr(const DateTime& time);            // 20240131T235959Z
    static std::string GetIsoTimeStr(std::string_view yyyyMMdd);       // its midnight; empty when it isn't a date
    static std::vector<std::uint8_t> GetBytes(std::string_view text);  // as UTF-16, low byte first
    static std::string GetString(const std::vector<std::uint8_t>& bytes);
    static std::string ToLiteral(std::string_view text);  // as a program would write it, in quotes
    static std::string DictToString(const Pairs& pairs, std::string_view format = "");  // {0} is the key, {1} the value
    static std::string Join(const std::vector<std::string>& items, std::string_view separator = DefaultJoinSeparator);
};
