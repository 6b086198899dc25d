#pragma once
#include <chrono>
#include <functional>
#include <string>

#include "FrameWork.h"
#include "engine/Engine.h"
#include "game/boot/Game.h"

// The whole game within this program, played by script. With a window its frames are drawn as well, though nobody sees
// them.
class PlayedGame {
public:
    enum Pictures { Undrawn, Drawn };
    explicit PlayedGame(Pictures pictures = Undrawn);
    ~PlayedGame();

    void StartWithoutLessons();  // nothing waits for a tap or lies over the board
    void Play(const std::string& script);
    void Frame();
    FrameWork CountWorkOnPhone();                     // whose pixels are many and small
    std::function<void(double seconds)> timesFrames;  // told of the game's own work for each one, if set

private:
    Engine _engine;
    std::unique_ptr<Game> _game;
};

// The processor time of this thread that a call takes, in seconds: other programs on the machine count less in it.
double SecondsFor(const std::function<void()>& call);
