#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <fstream>
#include <thread>

#include "../SpeedTable.h"
#include "PlayedGame.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Files.h"
#include "engine/audio/Audio.h"
#include "engine/audio/SoundFiles.h"
#include "engine/audio/SoundStore.h"
#include "engine/base/Clock.h"

// The game as its own program, from outside.

namespace {
struct RunOfGame {
    double processorSeconds = 0, megabytes = 0;
};

// Without the code that it shares with other programs.
double MegabytesOf(pid_t program) {
    std::ifstream file(fmt::format("/proc/{}/status", program));
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("RssAnon:")) return std::atof(line.c_str() + 8) / 1024;
    return 0;
}

// Where a player's files are while he is measured.
struct Player {
    Player() {
        if (!mkdtemp(folder.data())) throw std::runtime_error("no place for the game's data");
    }
    ~Player() { std::filesystem::remove_all(folder); }

    std::string folder = (std::filesystem::temp_directory_path() / "mergeball-speed-XXXXXX").string();
};

RunOfGame RunGame(const std::string& script, const Player& player = {}) {
    const std::string& folder = player.folder;
    const std::string file = folder + "/script.txt";
    std::ofstream(file) << script;

    const char* const words[] = {GAME_PROGRAM,   "--seed",   "1",          "--data",
                                 folder.c_str(), "--script", file.c_str(), nullptr};
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // phones have sound
    const std::string said = folder + "/said.txt";
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    posix_spawn_file_actions_addopen(&files, STDERR_FILENO, said.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    pid_t game = 0;
    int status = -1;
    double megabytes = 0;
    rusage used{};
    if (posix_spawn(&game, GAME_PROGRAM, &files, nullptr, const_cast<char* const*>(words), environ) == 0)
        while (wait4(game, &status, WNOHANG, &used) == 0) {
            megabytes = std::max(megabytes, MegabytesOf(game));
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    posix_spawn_file_actions_destroy(&files);
    if (status != 0)
        throw std::runtime_error(
            fmt::format("the game failed with status {:#x}\n{}", status, Files::Read(said).value_or("")));
    const auto seconds = [](const timeval& time) { return double(time.tv_sec) + double(time.tv_usec) * 1e-6; };
    return {seconds(used.ru_utime) + seconds(used.ru_stime), megabytes};
}

// What the processor does for it, the best of three: the machine may be busy with others.
double SecondsToFirstFrame() {
    const Player player;
    double best = 1e9;
    for (int i = 0; i < 3; ++i) best = std::min(best, RunGame("release\nquit\n", player).processorSeconds);
    return best;
}

// The first start makes them, the next ones read them.
double ReadingSoundsAgainstMaking() {
    PlayedGame game;
    const auto getAll = [] {
        for (const auto& [name, recipe] : Assets::ReadTable("sounds")) SoundFiles::Get(*Audio::Store().Find(name));
    };
    const double making = SecondsFor(getAll);
    return SecondsFor(getAll) / making;
}

// Untouched: a tap ends the show of the goals at once.
double SecondsToFirstShot() {
    PlayedGame game;
    game.Play("until state Playing 10\n");
    return Clock::Now();
}

double MegabytesWhilePlaying() {
    return RunGame("until state Playing 10\nlevel " ASSETS_FOLDER
                   "/../tests/play/levels/full_board.txt\n"
                   "until state Playing 10\nshoot 1\nrun 1\nshoot -1\nrun 2\nquit\n")
        .megabytes;
}

MEASURED_PROMISE("processor seconds from start to first frame and out again", 1, SecondsToFirstFrame);
PROMISE("seconds of game time from the start until a level can be played", 2, SecondsToFirstShot);
MEASURED_PROMISE("all sounds: time to read them / to make them", 0.1, ReadingSoundsAgainstMaking);
MEASURED_PROMISE("megabytes while playing on a full board", 150, MegabytesWhilePlaying);
}  // namespace
