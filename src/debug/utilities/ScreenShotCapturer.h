#pragma once
#include <filesystem>

// Saves what is to be seen of the game.
class ScreenShotCapturer {
public:
    static bool Capture(const std::filesystem::path& file);  // whether it is there; makes its folder
};
