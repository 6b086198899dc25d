#pragma once
#include <filesystem>
#include <string_view>

// What a crash report will tell of the way there. Here it is a file among the player's data: it holds the latest lines
// of the run, whatever ends it, and that of the run before lies beside it.
class FirebaseCrashlyticsWrapper {
public:
    static void Log(std::string_view message);
    static void SetCustomKey(std::string_view key, std::string_view value);

    static std::filesystem::path ReportFile();
    static std::filesystem::path PreviousReportFile();

private:
    static void Append(std::string_view line);
};
