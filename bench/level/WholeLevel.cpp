#include <iostream>

#include "../SpeedTable.h"
#include "../frame/PlayedGame.h"
#include "engine/base/Clock.h"

namespace {
// From the first shot to the last, by the player who tries the levels out.
double SecondsForAMinuteOfALevel() {
    PlayedGame game;
    game.Play("until state Playing 10\n");
    std::cout.setstate(std::ios::failbit);  // how the levels end is nothing for the table
    const double start = Clock::Now();
    const double seconds = SecondsFor([&] { game.Play("play 18 1\nplay 20 1\n"); });
    std::cout.clear();
    return seconds / (Clock::Now() - start) * 60;
}

MEASURED_PROMISE("seconds for a minute of whole levels by script", 1, SecondsForAMinuteOfALevel);
}  // namespace
