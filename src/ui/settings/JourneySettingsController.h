#pragma once
#include <functional>

// Opens the player's settings from the main screen.
class JourneySettingsController {
public:
    void Open(const std::function<void()>& onClose);
};
