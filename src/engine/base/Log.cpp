#include "engine/base/Log.h"

#include <cstdio>

#include "engine/base/Clock.h"

namespace {
struct LogState {
    std::FILE* events = nullptr;
    bool quiet = false;
    std::string line;
};
LogState& State() {
    static auto* state = new LogState;  // statics that are destroyed late may still speak
    return *state;
}

void Say(LogKind kind, const char* word, std::string_view text) {
    if (kind != LogKind::Info && !State().quiet)
        std::fprintf(stderr, "%s: %.*s\n", word, int(text.size()), text.data());
    Log::Event(word, text);
    Log::Lines().Emit({kind, text});
}
}  // namespace

void Log::Info(std::string_view text) { Say(LogKind::Info, "info", text); }
void Log::Warning(std::string_view text) { Say(LogKind::Warning, "warning", text); }
void Log::Error(std::string_view text) { Say(LogKind::Error, "error", text); }

bool Log::Listening() { return State().events || Events().HasSubscribers(); }

void Log::Event(std::string_view kind, std::string_view name, const json::object& details) {
    if (!Listening()) return;
    json::object event{{"t", std::round(Clock::Now() * 1000) / 1000}, {"kind", kind}, {"name", name}};
    for (const auto& [key, value] : details) event.insert_or_assign(key, value);
    if (std::FILE* file = State().events) {
        std::string& line = State().line;
        line.clear();
        AppendText(line, event);
        line += '\n';
        std::fwrite(line.data(), 1, line.size(), file);
    }
    Events().Emit(event);
}

void Log::OpenEventLog(const std::filesystem::path& file) {
    CloseEventLog();
    State().events = std::fopen(file.c_str(), "w");
    if (!State().events) return Error(fmt::format("can't write the event log {}", file.string()));
    std::setvbuf(State().events, nullptr, _IOLBF, 1 << 16);  // a crash leaves every line
}

void Log::CloseEventLog() {
    if (std::FILE* file = std::exchange(State().events, nullptr)) {
        const bool isWhole = !std::ferror(file);
        if (std::fclose(file) != 0 || !isWhole) Error("the event log is incomplete: the disk may be full");
    }
}

void Log::SetQuiet(bool quiet) { State().quiet = quiet; }

Subject<LogLine>& Log::Lines() {
    static auto* lines = new Subject<LogLine>;
    return *lines;
}

Subject<json::object>& Log::Events() {
    static auto* events = new Subject<json::object>;
    return *events;
}
