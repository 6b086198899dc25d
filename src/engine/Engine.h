#pragma once
#include <cstdint>
#include <filesystem>
#include <string>

struct EngineOptions {
    bool isHeadless = false;     // no window; time passes only by Frame
    std::filesystem::path data;  // where saves and preferences live
    std::filesystem::path assets = ASSETS_FOLDER;
    std::filesystem::path eventLog;  // none if empty
    std::uint64_t seed = 0;          // 0 takes one from the device
    double startTime = 0;            // Unix seconds; 0 takes the device's clock
};

// Everything below the game, from start to end of a run. There is one at a time; a later one begins afresh.
class Engine {
public:
    explicit Engine(const EngineOptions& options);
    ~Engine();
    Engine(const Engine&) = delete;
    Engine& operator=(const Engine&) = delete;

    // One whole frame. What it calls, and in which order, is a promise to the game.
    void Frame(double realSeconds);

    // What the device says. The focus is always lost before the end: much is saved then.
    void TellFocus(bool hasFocus);
    void TellPause(bool isPaused);
    void TellQuit();

    static const EngineOptions& Options();

private:
    bool _hasFocus = true;
};
