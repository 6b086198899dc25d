#pragma once
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "tests/city/KnownCity.h"

// A player who has come to level 5 looks at his city.
struct VisitedCity {
    VisitedCity() { game.PassSeconds(3); }

    TemporaryFolder folder;
    RunningGame game{AtLevel5(folder.path)};

private:
    static std::filesystem::path AtLevel5(const std::filesystem::path& data) {
        RunningGame game(data);
        game.Player().PlayerProgressionData().SetCurrentLevel(5);
        KnowCity();
        game.Quit();
        return data;
    }
};
