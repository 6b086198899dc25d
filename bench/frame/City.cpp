#include "../AllocationCount.h"
#include "../SpeedTable.h"
#include "PlayedGame.h"
#include "city/CityController.h"
#include "city/grid/CityCamera.h"
#include "city/settings/CitySettings.h"
#include "city/state/CityState.h"
#include "engine/assets/Preferences.h"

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

// The player comes back from a level, and looks at all of it.
class Visit {
public:
    Visit() {
        PlayedGame game(PlayedGame::Drawn);  // gone before the next one is measured
        game.Play(
            "until state Playing 10\noption \"Level Selection\" Level 8\ndo \"Level Selection\" SelectLevel\n"
            "until state ShowingGoals 10\nuntil state Playing 20\nrun 1.5\n");
        Preferences::SetText(CityState::CITY_SAVE_KEY, FullCity());
        game.Play("click Gear\nrun 1\nclick Quit\nuntil screen RetryQuitLevelPopup 5\nrun 0.5\nclick Quit\n");
        Ref<CityController> city;
        const Subscription loaded = CityController::OnLoaded().Subscribe([&](CityController& c) { city = c; });
        game.timesFrames = [&](double seconds) { opening += seconds; };
        while (!city) game.Frame();
        game.Frame();  // the first in which it is seen
        game.timesFrames = {};
        game.Play("run 8\n");
        city->Camera().SetFocus(Vec3(0), city->Settings().maxZoom, /*animated=*/false);
        game.Play("run 30\n");  // everything has been there once
        WatchFrames(game);
        const FrameWork work = game.CountWorkOnPhone();
        drawCalls = work.drawCalls;
        drawsPerPixel = work.drawsPerPixel;
    }
    static const Visit& Get() {
        static const Visit visit;
        return visit;
    }

    double opening = 0;  // processor seconds
    double drawCalls = 0, drawsPerPixel = 0, millisecondsOfFrame = 0, framesThatAllocate = 0;

private:
    void WatchFrames(PlayedGame& game) {
        std::vector<double> times;
        times.reserve(60);
        game.timesFrames = [&](double seconds) { times.push_back(seconds * 1000); };
        for (int i = 0; i < 60; ++i) {
            const std::int64_t before = AllocationCount::Now();
            game.Frame();
            framesThatAllocate += AllocationCount::Now() != before;
        }
        game.timesFrames = {};
        std::ranges::sort(times);
        millisecondsOfFrame = times[times.size() / 2];
    }
};

double CallsOfCity() { return Visit::Get().drawCalls; }
double DrawsOfFullCity() { return Visit::Get().drawsPerPixel; }
double MillisecondsOfCity() { return Visit::Get().millisecondsOfFrame; }
double SecondsToOpen() { return Visit::Get().opening; }
double FramesThatAllocate() { return Visit::Get().framesThatAllocate; }

PROMISE("full city: draw calls", 12, CallsOfCity);
PROMISE("draws a pixel: full city", 2.5, DrawsOfFullCity);
MEASURED_PROMISE("full city: milliseconds of work for a frame", 4, MillisecondsOfCity);
MEASURED_PROMISE("full city: seconds of work until it is open", 1, SecondsToOpen);
// What waits for the player is looked for once a second.
PROMISE("full city: frames of 60 that ask for memory", 2, FramesThatAllocate);
}  // namespace
