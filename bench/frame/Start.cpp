#include <spawn.h>
#include <sys/wait.h>

#include <fstream>
#include <thread>

#include "../SpeedTable.h"

// The game as its own program, from outside.

namespace {
struct RunOfGame {
    double seconds = 0, megabytes = 0;
};

// Without the code that it shares with other programs.
double MegabytesOf(pid_t program) {
    std::ifstream file(fmt::format("/proc/{}/status", program));
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("RssAnon:")) return std::atof(line.c_str() + 8) / 1024;
    return 0;
}

RunOfGame RunGame(const std::string& script) {
    std::string folder = (std::filesystem::temp_directory_path() / "mergeball-speed-XXXXXX").string();
    if (!mkdtemp(folder.data())) throw std::runtime_error("no place for the game's data");
    const std::string file = folder + "/script.txt";
    std::ofstream(file) << script;

    const char* const words[] = {GAME_PROGRAM,   "--seed",   "1",          "--data",
                                 folder.c_str(), "--script", file.c_str(), nullptr};
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // phones have sound
    const auto start = std::chrono::steady_clock::now();
    pid_t game = 0;
    int status = -1;
    double megabytes = 0;
    if (posix_spawn(&game, GAME_PROGRAM, nullptr, nullptr, const_cast<char* const*>(words), environ) == 0)
        while (waitpid(game, &status, WNOHANG) == 0) {
            megabytes = std::max(megabytes, MegabytesOf(game));
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
    std::filesystem::remove_all(folder);
    if (status != 0) throw std::runtime_error(fmt::format("the game failed with status {:#x}", status));
    return {passed.count(), megabytes};
}

// The best of three: the machine may be busy.
double SecondsToFirstFrame() {
    double best = 1e9;
    for (int i = 0; i < 3; ++i) best = std::min(best, RunGame("release\nquit\n").seconds);
    return best;
}

double MegabytesWhilePlaying() {
    return RunGame("until state Playing 10\nlevel " ASSETS_FOLDER
                   "/../tests/play/levels/full_board.txt\n"
                   "until state Playing 10\nshoot 1\nrun 1\nshoot -1\nrun 2\nquit\n")
        .megabytes;
}

PROMISE("seconds from start to first frame and out again", 1, SecondsToFirstFrame);
PROMISE("megabytes while playing on a full board", 200, MegabytesWhilePlaying);
}  // namespace
