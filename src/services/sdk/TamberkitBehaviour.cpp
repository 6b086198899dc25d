/*
 * Keeps the latest log lines for a debugger file and holds callbacks back until the component has
 * started. Awake publishes the component through _instance and begins to collect lines; Start
 * raises _isReady and runs what WhenReady queued in between. WhenReady and OpenDebugger are static
 * and reach the component through _instance, so both first deal with its absence.
 */
#include "services/sdk/TamberkitBehaviour.h"

#include "engine/assets/Files.h"

REGISTER_COMPONENT(TamberkitBehaviour);

void TamberkitBehaviour::Awake() {
    _instance = this;
    _lines = Log::Lines().Subscribe([this](const LogLine& line) {
        _messages.Enqueue({Clock::RealSinceStart(), std::string(line.text), /*Trace=*/"", line.kind});
    });
}

void TamberkitBehaviour::Start() {
    _isReady = true;
    // The list is moved out before the loop, and _isReady is already true, so a callback that
    // calls WhenReady runs at once and doesn't grow the list being walked.
    for (const auto& send : std::exchange(_waiting, {})) send();
}

void TamberkitBehaviour::OnDestroy() {
    // An instance that a later Awake has replaced leaves the pointer to the newer one alone.
    if (_instance == this) _instance = nullptr;
}

void TamberkitBehaviour::WhenReady(std::function<void()> send) {
    if (!_instance || _instance->_isReady) return send();
    _instance->_waiting.push_back(std::move(send));
}

std::filesystem::path TamberkitBehaviour::DebuggerFile() { return Files::DataFolder() / "debugger.log"; }

void TamberkitBehaviour::OpenDebugger() {
    if (!_instance) return;
    // Indexed by the number of the LogKind, so the order here has to follow that enumeration.
    constexpr std::string_view kKinds[] = {"", "warning: ", "error: "};
    std::string text;
    for (const LogMessage& message : _instance->_messages.GetReadOnlyCollection())
        text += fmt::format("{:.2f} {}{}\n", message.Time, kKinds[int(message.LogType)], message.Condition);
    Files::Replace(DebuggerFile(), text);
    Log::Info("The latest lines are in " + DebuggerFile().string());
}
