#pragma once
#include "engine/base/Log.h"
#include "services/game_server/client/NakamaClient.h"

// What the connection to the game server says of itself, from a level on.
class NakamaLog {
public:
    enum class LogLevel { Info, Warning, Error, None };

    static void SetLevel(LogLevel level) { _level = level; }
    static void Info(std::string_view text) {
        if (_level <= LogLevel::Info) Log::Info(text);
    }
    static void Error(std::string_view text) {
        if (_level <= LogLevel::Error) Log::Error(text);
    }
    // A phone without a network is nothing that anybody could mend.
    static void Problem(std::string_view what, const NakamaError& error) {
        const std::string text = std::string(what) + error.what();
        error.IsUnreachable() ? Info(text) : Error(text);
    }

private:
    static inline LogLevel _level = LogLevel::Info;
};
ENUM_NAMES(NakamaLog::LogLevel, Info, Warning, Error, None)
