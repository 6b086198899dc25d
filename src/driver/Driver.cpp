#include "driver/Driver.h"

#include <iostream>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"

bool Driver::Run(std::istream& script) {
    const Subscription events = Log::Events().Subscribe([this](const json::object& event) {
        _events.push_back({std::string(event.at("kind").as_string()), std::string(event.at("name").as_string())});
    });
    int number = 0;
    for (std::string text; !_hasQuit && std::getline(script, text);) {
        ++number;
        try {
            RunLine(ScriptLine(text));
        } catch (const std::exception& error) {
            std::cerr << "line " << number << ": " << text << ": " << error.what() << std::endl;
            return false;
        }
    }
    return true;
}

void Driver::RunLine(const ScriptLine& line) {
    if (line.IsEmpty()) return;
    const ScriptCommands::Run run = ScriptCommands::Find(line.Text(0));
    if (!run) throw ScriptError("no such command; there are\n" + ScriptCommands::Usage());
    _pastEvents = _events.size();
    run(*this, line);
}

void Driver::PassFrame() {
    _events.erase(_events.begin(), _events.begin() + std::exchange(_pastEvents, 0));
    if (!_passFrame()) _hasQuit = true;
}

void Driver::PassLoneFrame() {
    _pastEvents = _events.size();
    PassFrame();
}

bool Driver::TakeEvent(std::string_view kind, std::string_view name) {
    const auto found = std::ranges::find(_events, Event{std::string(kind), std::string(name)});
    if (found == _events.end()) return false;
    if (found < _events.begin() + _pastEvents) --_pastEvents;
    _events.erase(found);
    return true;
}

void Driver::PassSeconds(double seconds) {
    constexpr double kRounding = 1e-6;
    const double end = Clock::UnscaledNow() + seconds - kRounding;
    while (!_hasQuit && Clock::UnscaledNow() < end) PassLoneFrame();
}

void Driver::PassUntil(const std::function<bool()>& isSo, double seconds, const std::string& what) {
    const double end = Clock::UnscaledNow() + seconds;
    while (!isSo()) {
        if (_hasQuit || Clock::UnscaledNow() >= end)
            throw ScriptError(fmt::format("{} didn't come within {} s", what, seconds));
        PassLoneFrame();
    }
}
