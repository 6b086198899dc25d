#include "PlayedGame.h"

#include <ctime>
#include <sstream>

#include "driver/Driver.h"
#include "engine/base/Log.h"
#include "engine/platform/Window.h"

PlayedGame::PlayedGame(Pictures pictures) : _engine({.isHeadless = true, .seed = 1, .startTime = 1700000000}) {
    Log::SetQuiet(true);
    if (pictures == Drawn) {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Window::Open("", {540, 960})) throw std::runtime_error("nothing here can draw");
    }
    _game = std::make_unique<Game>(_engine);
}

PlayedGame::~PlayedGame() {
    _game.reset();
    Log::SetQuiet(false);
}

void PlayedGame::Frame() {
    const double seconds = SecondsFor([this] {
        _engine.Frame(1 / 60.0);
        if (Window::IsOpen()) Window::Show();
    });
    if (timesFrames) timesFrames(seconds);
}

void PlayedGame::Play(const std::string& script) {
    Driver driver(_engine, [this] {
        Frame();
        return true;
    });
    std::istringstream lines(script);
    if (!driver.Run(lines)) throw std::runtime_error("the script can't be played");
}

double SecondsFor(const std::function<void()>& call) {
    const auto now = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
    };
    const double start = now();
    call();
    return now() - start;
}
