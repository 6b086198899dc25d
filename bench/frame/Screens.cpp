#include "../SpeedTable.h"
#include "PlayedGame.h"

// What a player comes by between two levels, and how often each pixel is drawn for it.

namespace {
struct Screens {
    double pauseMenu = 0, city = 0, shop = 0, events = 0;

    Screens() {
        PlayedGame game(PlayedGame::Drawn);
        const auto drawsAfter = [&](const std::string& script) {
            game.Play(script);
            return game.CountWorkOnPhone().drawsPerPixel;
        };
        game.Play(
            "until state Playing 10\noption \"Level Selection\" Level 8\ndo \"Level Selection\" SelectLevel\n"
            "until state ShowingGoals 10\nuntil state Playing 20\nrun 1.5\nuntil rest 10\ndo City Known\n");
        pauseMenu = drawsAfter("click Gear\nrun 1\n");
        city = drawsAfter(
            "click Quit\nuntil screen RetryQuitLevelPopup 5\nrun 0.5\nclick Quit\n"
            "until state JourneyScreenState 10\nrun 8\n");
        shop = drawsAfter("click Shop\nrun 1.5\n");
        events = drawsAfter("click Events\nrun 1.5\n");
    }
    static const Screens& Get() {
        static const Screens screens;
        return screens;
    }
};

double DrawsOfPauseMenu() { return Screens::Get().pauseMenu; }
double DrawsOfCity() { return Screens::Get().city; }
double DrawsOfShop() { return Screens::Get().shop; }
double DrawsOfEvents() { return Screens::Get().events; }

PROMISE("draws a pixel: pause menu", 3, DrawsOfPauseMenu);
PROMISE("draws a pixel: city", 2.1, DrawsOfCity);
PROMISE("draws a pixel: shop", 3, DrawsOfShop);
PROMISE("draws a pixel: events", 3, DrawsOfEvents);
}  // namespace
