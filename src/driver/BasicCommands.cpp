#include <csignal>
#include <iostream>

#include "driver/Driver.h"
#include "engine/assets/Web.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"

// The script lines that need no game.

namespace {
Vec2 ScreenPoint(const ScriptLine& line) { return Vec2(line.Number(1), line.Number(2)) * Input::ScreenSize(); }

// The player's first finger, unless the line names another one.
int FingerOf(const ScriptLine& line, int index) { return line.Count() > index ? int(line.Number(index)) : 0; }

// Each of these is seen by the game before the next line: a frame passes.
void PressFinger(Driver& driver, const ScriptLine& line) {
    Input::Press(FingerOf(line, 3), ScreenPoint(line));
    driver.PassFrame();
}

void MoveFinger(Driver& driver, const ScriptLine& line) {
    Input::Move(FingerOf(line, 3), ScreenPoint(line));
    driver.PassFrame();
}

void ReleaseFinger(Driver& driver, const ScriptLine& line) {
    Input::Release(FingerOf(line, 1));
    driver.PassFrame();
}

// Several are held together.
void PressKeys(Driver& driver, const ScriptLine& line) {
    for (const bool isDown : {true, false}) {
        for (int i = 1; i < line.Count(); ++i) Input::SetKey(line.Text(i), isDown);
        driver.PassFrame();
    }
}

void GiveBackKey(Driver&, const ScriptLine& line) { Window::SetHasBackKey(line.Flag(1)); }

// As it was written; in quotes also what begins or ends with blanks.
void TypeText(Driver& driver, const ScriptLine& line) {
    Input::Type(line.Count() == 2 ? line.Text(1) : line.Rest(1));
    driver.PassFrame();
}

void RunSeconds(Driver& driver, const ScriptLine& line) { driver.PassSeconds(line.Number(1)); }

// What is waited for may have come already, with the line before.
void WaitUntil(Driver& driver, const ScriptLine& line) {
    const std::string what = line.Text(1);
    const std::string name = line.Count() > 3 ? line.Text(2) : "";
    const double seconds = line.Number(line.Count() - 1);
    if (const auto isSo = ScriptTopics::FindCondition(what)) {
        driver.PassUntil([&] { return isSo(name); }, seconds, what + " " + name);
        return;
    }
    driver.PassUntil([&] { return driver.TakeEvent(what, name); }, seconds, what + " " + name);
}

std::string WhatIsSeenOf(const std::string& topic) {
    const auto describe = ScriptTopics::FindView(topic);
    if (!describe) throw ScriptError("there is nothing of that name to show");
    return ToText(describe());
}

void Show(Driver&, const ScriptLine& line) { std::cout << WhatIsSeenOf(line.Text(1)) << std::endl; }

void Expect(Driver&, const ScriptLine& line) {
    const std::string seen = WhatIsSeenOf(line.Text(1));
    if (seen.find(line.Rest(2)) == std::string::npos) throw ScriptError("it isn't so: " + seen);
}

void ChangeFocus(Driver& driver, const ScriptLine& line) { driver.GetEngine().TellFocus(line.Flag(1)); }
void ChangePause(Driver& driver, const ScriptLine& line) { driver.GetEngine().TellPause(line.Flag(1)); }

void SetClockAhead(Driver&, const ScriptLine& line) { Clock::ShiftDeviceClock(line.Number(1)); }
void ChangeNetwork(Driver&, const ScriptLine& line) { Web::SetOffline(!line.Flag(1)); }

void Kill(Driver&, const ScriptLine&) { std::raise(SIGKILL); }
void Quit(Driver& driver, const ScriptLine&) { driver.Quit(); }

COMMAND("press", "X Y [FINGER]", PressFinger);
COMMAND("move", "X Y [FINGER]", MoveFinger);
COMMAND("release", "[FINGER]", ReleaseFinger);
COMMAND("key", "NAME...", PressKeys);
COMMAND("backkey", "on|off", GiveBackKey);  // Escape is the one of a phone
COMMAND("type", "TEXT", TypeText);
COMMAND("run", "SECONDS", RunSeconds);
COMMAND("until", "WHAT NAME SECONDS", WaitUntil);
COMMAND("show", "WHAT", Show);
COMMAND("expect", "WHAT TEXT", Expect);  // what "show" prints of it holds the text
COMMAND("focus", "on|off", ChangeFocus);
COMMAND("pause", "on|off", ChangePause);
COMMAND("clock", "SECONDS", SetClockAhead);  // of the device, from what it shows now; back with a minus
COMMAND("network", "on|off", ChangeNetwork);
COMMAND("kill", "", Kill);
COMMAND("quit", "", Quit);
}  // namespace
