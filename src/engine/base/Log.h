#pragma once
#include <filesystem>
#include <string_view>

#include "engine/data/Json.h"
#include "engine/streams/Subject.h"

enum class LogKind { Info, Warning, Error };

struct LogLine {
    LogKind kind;
    std::string_view text;
};

// What the program says of itself: on standard error what somebody should act on, and in the event log everything, one
// JSON object a line, by which scripts and tests see every message, breadcrumb, sound and analytics event in order.
class Log {
public:
    static void Info(std::string_view text);  // for the event log alone
    static void Warning(std::string_view text);
    static void Error(std::string_view text);

    // Adds {"t": game seconds, "kind": …, "name": …} and the details to the event log. Cheap while nobody listens: ask
    // Listening() before building costly details.
    static void Event(std::string_view kind, std::string_view name, const json::object& details = {});
    static bool Listening();

    static void OpenEventLog(const std::filesystem::path& file);
    static void CloseEventLog();
    static void SetQuiet(bool quiet);  // nothing on standard error, for tests of what goes wrong

    static Subject<LogLine>& Lines();
    static Subject<json::object>& Events();
};
