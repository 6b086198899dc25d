#pragma once
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"

// A player who has come to level 5, or further, looks at his city.
struct VisitedCity {
    explicit VisitedCity(int level = 5) : game(AtLevel(level, folder.path)) { game.PassSeconds(3); }

    TemporaryFolder folder;
    RunningGame game;

private:
    static std::filesystem::path AtLevel(int level, const std::filesystem::path& data) {
        RunningGame game(data);
        game.Player().PlayerProgressionData().SetCurrentLevel(level);
        KnowCity();
        game.Quit();
        return data;
    }
};
