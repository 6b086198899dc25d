#include <numeric>

#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "FrameWork.h"
#include "PlayedGame.h"
#include "engine/assets/Preferences.h"
#include "engine/base/Clock.h"

// A city whose board is full: 384 buildings, 1,248 pieces of road and 60 people.

namespace {
// What an earlier evening has left.
std::string FullCity() {
    std::string buildings;
    for (int x = 0; x < 20; ++x)
        for (int z = 0; z < 20; ++z)
            if (x < 8 || x > 11 || z < 8 || z > 11)
                buildings += fmt::format(R"({}{{"id":{},"x":{},"z":{}}})", buildings.empty() ? "" : ",",
                                         1 + (x * 7 + z * 3) % 8, x, z);
    return R"({"buildings":[)" + buildings + R"(],"totalHousedPeople":60,"people":15,"gameLevel":8,"name":"City"})";
}

// The player comes back from a level.
struct Visit {
    explicit Visit(PlayedGame::Pictures pictures) : game(pictures) {
        game.Play(
            "until state Playing 10\noption \"Level Selection\" Level 8\ndo \"Level Selection\" SelectLevel\n"
            "until state ShowingGoals 10\nuntil state Playing 20\nrun 1.5\n");
        Preferences::SetText("CITY_SAVE", FullCity());
        game.Play("click Gear\nrun 1\nclick Quit\nuntil screen RetryQuitLevelPopup 5\nrun 0.5\nclick Quit\n");
        game.timesFrames = [this](double seconds) { frames.push_back(seconds); };
        game.Play("until state JourneyScreenState 10\nrun 8\n");
        game.timesFrames = {};
    }

    PlayedGame game;
    std::vector<double> frames;  // processor seconds of each, from the end of the level on
};

struct Work {
    Work() {
        Visit visit(PlayedGame::Drawn);
        drawCalls = FrameWork::Count().drawCalls;
        opening = std::accumulate(visit.frames.begin(), visit.frames.end() - 300, 0.0);
        std::vector<double> last(visit.frames.end() - 120, visit.frames.end());
        std::ranges::sort(last);
        frame = last[last.size() / 2] * 1000;
        const std::int64_t before = AllocationCount::Now();
        for (int i = 0; i < 60; ++i) visit.game.Frame();
        allocations = double(AllocationCount::Now() - before);
    }
    static const Work& Get() {
        static const Work work;
        return work;
    }
    double drawCalls, opening, frame, allocations;
};

double CallsOfCity() { return Work::Get().drawCalls; }
double MillisecondsOfCity() { return Work::Get().frame; }
double SecondsToOpen() { return Work::Get().opening; }
double AllocationsOfCity() { return Work::Get().allocations; }

PROMISE("full city: draw calls", 150, CallsOfCity);
PROMISE("full city: milliseconds of a drawn frame", 4, MillisecondsOfCity);
PROMISE("full city: seconds of work until it is open", 1, SecondsToOpen);
PROMISE("full city: allocations in 60 idle frames", 0, AllocationsOfCity);
}  // namespace
