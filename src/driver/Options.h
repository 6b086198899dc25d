#pragma once
#include <string>

#include "engine/Engine.h"

// How the program was started.
struct Options {
    static constexpr const char* kUsage = R"(game [OPTIONS]
  --script FILE|-     plays what a file or standard input says; a line that isn't known lists them all
  --headless          without a window: time passes only as the script says
  --data DIR          where saves and preferences live
  --seed N            the same luck at every run
  --start-time UNIX   what the clock shows at the start
  --log FILE          whatever happens in the game, a line each
  --debug             testers' keys and buttons, in a debug build
  --server URL        another game server than that of the settings
)";

    EngineOptions engine;
    bool help = false;    // only the options are asked for
    bool cheats = false;  // testers' keys and buttons work, in a debug build
    std::string server;   // the game server, in place of the one in the settings
    std::string script;   // a file, or - for standard input; empty: a person plays

    // Throws std::invalid_argument, with what is wrong, for anything else.
    static Options Parse(int count, const char* const* words);
    static std::filesystem::path DefaultDataFolder();
    static std::filesystem::path DefaultAssetsFolder();  // an installed game's are beside it, others are the sources'
};
