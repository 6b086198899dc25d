#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <fstream>
#include <thread>

#include "../SpeedTable.h"
#include "PlayedGame.h"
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
    pid_t game = 0;
    int status = -1;
    double megabytes = 0;
    rusage used{};
    if (posix_spawn(&game, GAME_PROGRAM, nullptr, nullptr, const_cast<char* const*>(words), environ) == 0)
        while (wait4(game, &status, WNOHANG, &used) == 0) {
            megabytes = std::max(megabytes, MegabytesOf(game));
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    if (status != 0) throw std::runtime_error(fmt::format("the game failed with status {:#x}", status));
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

// The first one makes all sounds, the next ones read them.
double SecondStartAgainstFirst() {
    const std::string script = "run 1.5\nquit\n";
    const Player player;
    const double first = RunGame(script, player).processorSeconds;
    return std::min(RunGame(script, player).processorSeconds, RunGame(script, player).processorSeconds) / first;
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

PROMISE("processor seconds from start to first frame and out again", 1, SecondsToFirstFrame);
PROMISE("seconds of game time from the start until a level can be played", 2, SecondsToFirstShot);
PROMISE("processor time of a start / of the first one, which makes the sounds", 0.8, SecondStartAgainstFirst);
PROMISE("megabytes while playing on a full board", 150, MegabytesWhilePlaying);
}  // namespace
