#include "core/services/FirebaseCrashlyticsWrapper.h"

#include <fstream>

#include "engine/assets/Files.h"
#include "engine/base/Log.h"

namespace {
constexpr std::size_t kLongestReport = 256 * 1024;

struct Report {
    std::filesystem::path file;
    std::ofstream lines;
    std::size_t length = 0;
};
Report report;

void StartReport() {
    const auto file = FirebaseCrashlyticsWrapper::ReportFile();
    report.lines.close();
    std::error_code ignored;  // without a place for it the game goes on without a report
    std::filesystem::create_directories(file.parent_path(), ignored);
    std::filesystem::rename(file, FirebaseCrashlyticsWrapper::PreviousReportFile(), ignored);
    report.lines.clear();
    report.lines.open(file, std::ios::trunc);
    report.file = file;
    report.length = 0;
}
}  // namespace

std::filesystem::path FirebaseCrashlyticsWrapper::ReportFile() { return Files::DataFolder() / "crash_report.log"; }
std::filesystem::path FirebaseCrashlyticsWrapper::PreviousReportFile() {
    return Files::DataFolder() / "crash_report.previous.log";
}

void FirebaseCrashlyticsWrapper::Log(std::string_view message) {
    ::Log::Event("breadcrumb", message);
    Append(message);
}

void FirebaseCrashlyticsWrapper::SetCustomKey(std::string_view key, std::string_view value) {
    ::Log::Event("crash_key", key, {{"value", value}});
    Append(fmt::format("{} = {}", key, value));
}

void FirebaseCrashlyticsWrapper::Append(std::string_view line) {
    if (report.file != ReportFile() || report.length > kLongestReport) StartReport();
    report.lines << line << std::endl;  // handed over at once: the next line may be the one that never comes
    report.length += line.size() + 1;
}
