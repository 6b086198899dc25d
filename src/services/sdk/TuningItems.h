#pragma once
#include <string>

#include "engine/data/Fields.h"

// What the publisher can tune while the game is out. Without an item the game plays by these values.

struct GeneralSettings {
    int SeedingCoins = 1000;  // given once, after the first level
    FIELDS(SeedingCoins)
};

struct GetLifeRVSettings {
    int LivesCount = 3;
    int InfiniteLivesDuration = 3600;
    FIELDS(LivesCount, InfiniteLivesDuration)
};

struct LevelsPack {
    std::string path;  // of other levels to play
    FIELDS(path)
};
