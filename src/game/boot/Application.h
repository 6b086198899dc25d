#pragma once
#include <string_view>

// What the program asks of the device's system. Here every load ends within its frame, so nobody looks at the priority.
class Application {
public:
    static constexpr std::string_view version = "1.0.0";

    enum class LoadingPriority { BelowNormal, High };
    static inline LoadingPriority backgroundLoadingPriority = LoadingPriority::BelowNormal;

    static void Quit() { _hasQuit = true; }  // at the end of the frame, properly
    static bool HasQuit() { return _hasQuit; }

private:
    static inline bool _hasQuit = false;
};
