#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "PlayedGame.h"

namespace {
const std::string kFill = "until rest 20\nclick Rain\nrun 1\n";
const std::string kShots = "shoot -3\nrun 1\nshoot 2\nrun 1\nshoot 0.5\nrun 1\nclick Shake\nrun 3\n";

double SecondsForAMinute() {
    PlayedGame game;
    game.Play("run 3\n" + kFill);
    return SecondsFor([&] {
        for (int i = 0; i < 10; ++i) game.Play(kShots);
    });
}

double AllocationsAtRest(PlayedGame::Pictures pictures) {
    PlayedGame game(pictures);
    game.Play("run 3\n" + kFill + "until rest 20\nrun 2\n");
    const std::int64_t before = AllocationCount::Now();
    for (int i = 0; i < 60; ++i) game.Frame();
    return double(AllocationCount::Now() - before);
}

// What the phone's processor has to do for a frame, in milliseconds; the first quarter of a minute has everything that
// is drawn for the first time.
struct FrameTimes {
    std::vector<double> all;
    FrameTimes() {
        PlayedGame game(PlayedGame::Drawn);
        game.Play("run 1\n");
        game.Play("until rest 20\n");
        game.timesFrames = [this](double seconds) { all.push_back(seconds * 1000); };
        game.Play(kFill + kShots + "click Smash\nclick Widgets\nrun 1\n");
        std::ranges::sort(all);
    }
    static const FrameTimes& Get() {
        static const FrameTimes times;
        return times;
    }
};

double MiddleFrame() { return FrameTimes::Get().all[FrameTimes::Get().all.size() / 2]; }
double LongestFrame() { return FrameTimes::Get().all.back(); }
double AllocationsUndrawn() { return AllocationsAtRest(PlayedGame::Undrawn); }
double AllocationsDrawn() { return AllocationsAtRest(PlayedGame::Drawn); }

PROMISE("milliseconds of a drawn frame with a moving board: the middle one", 4, MiddleFrame);
PROMISE("milliseconds of a drawn frame with a moving board: the longest one", 16, LongestFrame);
PROMISE("seconds for a minute of play on a busy board by script", 1, SecondsForAMinute);
PROMISE("allocations in 60 frames of a resting board", 0, AllocationsUndrawn);
PROMISE("allocations in 60 frames of a resting board, drawn", 0, AllocationsDrawn);
}  // namespace
