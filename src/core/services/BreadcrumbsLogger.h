#pragma once
#include <string_view>

// The short steps by which a crash report tells what the game was doing.
class BreadcrumbsLogger {
public:
    static void Log(std::string_view message);
    static void SetCrashlyticsKey(std::string_view key, std::string_view value);
};
