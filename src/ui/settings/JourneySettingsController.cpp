#include "ui/settings/JourneySettingsController.h"

#include "engine/base/Log.h"

void JourneySettingsController::Open(const std::function<void()>& onClose) {
    Log::Missing("JourneySettingsScreen");
    onClose();
}
