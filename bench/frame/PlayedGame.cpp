#include "PlayedGame.h"

#include <GLES3/gl3.h>

#include <ctime>
#include <iostream>
#include <sstream>

#include "core/services/ServiceLocator.h"
#include "driver/Driver.h"
#include "engine/platform/Window.h"
#include "tutorials/TutorialSystem.h"

PlayedGame::PlayedGame(Pictures pictures) : _engine({.isHeadless = true, .seed = 1, .startTime = 1700000000}) {
    if (pictures == Drawn) {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        if (!Window::Open("", {270, 480})) throw std::runtime_error("nothing here can draw");
    }
    _game = std::make_unique<Game>(_engine);
}

PlayedGame::~PlayedGame() = default;

void PlayedGame::Frame() {
    // Without a graphics processor the driver would draw on this one, and that time isn't the game's.
    FrameWork::isDrawn = !timesFrames;
    const double seconds = SecondsFor([this] {
        _engine.Frame(1 / 60.0);
        if (Window::IsOpen()) glFinish();  // nobody looks: it needn't wait for a screen
    });
    FrameWork::isDrawn = true;
    if (timesFrames) timesFrames(seconds);
}

FrameWork PlayedGame::CountWorkOnPhone() {
    Play("screen 1080 1920\n");
    const FrameWork work = FrameWork::Count();
    Play("screen 270 480\n");
    return work;
}

void PlayedGame::StartWithoutLessons() {
    Play("until state Playing 10\n");
    ServiceLocator::GetService<TutorialSystem>()->DEBUG_SetSkipTutorial(true);
}

void PlayedGame::Play(const std::string& script) {
    Driver driver(_engine, [this] {
        Frame();
        return true;
    });
    std::istringstream lines(script);
    std::ostringstream unread;  // what the lines print isn't for the table
    std::streambuf* const screen = std::cout.rdbuf(unread.rdbuf());
    const bool wentWell = driver.Run(lines);
    std::cout.rdbuf(screen);
    if (!wentWell) throw std::runtime_error("the script can't be played");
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
