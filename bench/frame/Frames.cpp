#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "PlayedGame.h"
#include "engine/base/Clock.h"

namespace {
const std::string kLevels = ASSETS_FOLDER "/../tests/play/levels/";
const std::string kFullBoard = "until state Playing 10\nlevel " + kLevels +
                               "full_board.txt\n"
                               "until state Playing 10\nrun 1\n";
const std::string kShots = "shoot -3\nrun 1\nshoot 2\nrun 1\nshoot 0.5\nrun 1\nshoot 3\nrun 3\n";
const std::string kPowers = "level " + kLevels +
                            "powers.txt\n"
                            "until state Playing 10\nuntil rest 10\nshoot -1.15\nuntil rest 10\nshoot 2.1\nrun 3\n";
const std::string kWonLevel = "level " + kLevels +
                              "three_stars.txt\n"
                              "until state Playing 10\nuntil rest 10\nshoot 0\nuntil rest 10\nshoot 0\n"
                              "until rest 10\nshoot 0\nuntil screen ClearScoreLevelWonScreen 20\nrun 3\n";

double SecondsForAMinuteOfShots() {
    PlayedGame game;
    game.Play(kFullBoard);
    const double start = Clock::Now();
    const double seconds = SecondsFor([&] { game.Play(kShots + kShots + kShots); });
    return seconds / (Clock::Now() - start) * 60;
}

double AllocationsAtRest(PlayedGame::Pictures pictures) {
    PlayedGame game(pictures);
    game.Play(kFullBoard + "until rest 20\nrun 11\nuntil rest 20\nrun 1\n");  // also with the last chain over
    const std::int64_t before = AllocationCount::Now();
    for (int i = 0; i < 60; ++i) game.Frame();
    return double(AllocationCount::Now() - before);
}

// What the processor has to do for each frame, in milliseconds, with everything that happens for the first time: shots
// and merges on a full board, explosions, a level won and its stars. Only the start of the game isn't in it. It is
// played three times alike, and of each frame the time counts in which others on the machine disturbed it least.
struct FrameTimes {
    std::vector<double> all;
    FrameTimes() {
        for (int run = 0; run < 3; ++run) AddRun();
        std::ranges::sort(all);
    }
    void AddRun() {
        PlayedGame game(PlayedGame::Drawn);
        game.Play("until state Playing 10\n");
        std::size_t frame = 0;
        game.timesFrames = [&](double seconds) {
            if (frame == all.size()) all.push_back(1e9);
            all[frame] = std::min(all[frame], seconds * 1000);
            ++frame;
        };
        game.Play(kFullBoard + kShots + kPowers + kWonLevel);
    }
    static const FrameTimes& Get() {
        static const FrameTimes times;
        return times;
    }
};

// Levels played one after the other, when everything has been there once.
double KilobytesKeptByALevel() {
    constexpr int kLevelsPlayed = 10;
    PlayedGame game;
    game.StartWithoutLessons();
    const auto playOn = [&] {
        for (int i = 0; i < kLevelsPlayed; ++i) game.Play(kWonLevel);
        return AllocationCount::BytesInUse();
    };
    const std::int64_t before = playOn();
    return double(playOn() - before) / kLevelsPlayed / 1024;
}

double MiddleFrame() { return FrameTimes::Get().all[FrameTimes::Get().all.size() / 2]; }
double LongestFrame() { return FrameTimes::Get().all.back(); }
double AllocationsUndrawn() { return AllocationsAtRest(PlayedGame::Undrawn); }
double AllocationsDrawn() { return AllocationsAtRest(PlayedGame::Drawn); }

MEASURED_PROMISE("milliseconds of work for a frame in play: the middle one", 2, MiddleFrame);
MEASURED_PROMISE("milliseconds of work for a frame in play: the longest one", 8, LongestFrame);
MEASURED_PROMISE("seconds for a minute of shots on a full board by script", 1, SecondsForAMinuteOfShots);
PROMISE("kilobytes that a level leaves behind", 20, KilobytesKeptByALevel);
PROMISE("allocations in 60 frames of a resting board", 0, AllocationsUndrawn);
PROMISE("allocations in 60 frames of a resting board, drawn", 0, AllocationsDrawn);
}  // namespace
