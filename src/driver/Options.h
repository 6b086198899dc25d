#pragma once
#include <string>

#include "engine/Engine.h"

// How the program was started.
struct Options {
    static constexpr const char* kUsage =
        "game [--headless] [--script FILE|-] [--data DIR] [--seed N] [--start-time UNIX] [--log FILE] [--debug] "
        "[--server URL]";

    EngineOptions engine;
    bool cheats = false;  // testers' keys and buttons work, in a debug build
    std::string server;   // the game server, in place of the one in the settings
    std::string script;   // a file, or - for standard input; empty: a person plays

    // Throws std::invalid_argument, with what is wrong, for anything else.
    static Options Parse(int count, const char* const* words);
    static std::filesystem::path DefaultDataFolder();
    static std::filesystem::path DefaultAssetsFolder();  // an installed game's are beside it, others are the sources'
};
