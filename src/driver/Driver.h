#pragma once
#include <functional>
#include <istream>

#include "driver/Script.h"
#include "engine/Engine.h"

// Plays the game from a script, as a person would, and lets time pass for it: without a window 60 frames to the second
// of game time and as fast as the machine can.
class Driver {
public:
    // PassFrame lets one frame pass; it answers false when the player has closed the window.
    Driver(Engine& engine, std::function<bool()> passFrame) : _engine(engine), _passFrame(std::move(passFrame)) {}

    // Stops at the first line that fails: its number and the reason go to standard error, and the answer is false.
    bool Run(std::istream& script);

    void PassFrame();
    void PassSeconds(double seconds);  // frame by frame
    // Until it is so; fails after that many seconds of game time.
    void PassUntil(const std::function<bool()>& isSo, double seconds, const std::string& what);

    // Whether an event came up and wasn't asked for yet: in the last frame, or in any since the last line that did
    // something began.
    bool TakeEvent(std::string_view kind, std::string_view name);

    Engine& GetEngine() const { return _engine; }
    void Quit() { _hasQuit = true; }

private:
    struct Event {
        std::string kind, name;
        bool operator==(const Event&) const = default;
    };
    void RunLine(const ScriptLine& line);
    void PassLoneFrame();

    Engine& _engine;
    std::function<bool()> _passFrame;
    std::vector<Event> _events;
    std::size_t _pastEvents = 0;  // the first ones, which are forgotten when the next frame begins
    bool _hasQuit = false;
};
