#include "ui/SettingsData.h"

#include <unistd.h>

namespace {
// Small phones stutter when they vibrate.
bool IsLowPerformanceDevice() {
    const std::int64_t bytes = std::int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE);
    return bytes <= 2048LL * 1024 * 1024;
}
}  // namespace

SettingsData::SettingsData() : _vibrationActive(!IsLowPerformanceDevice()) {}

void SettingsData::SetPlayerName(std::string playerName, std::string playerAvatar) {
    Change(_playerNameReactive, std::move(playerName));
    Change(_playerAvatarReactive, std::move(playerAvatar));
}

bool SettingsData::SetNewTooltipType() {
    _isEventTooltipType = !_isEventTooltipType;
    return _isEventTooltipType;
}

void SettingsData::UpdateLoadingScreenTime() {
    if (_startLoadingTimeStamp == DateTime()) return;  // the city came first: there was no way back
    Change(_loadingScreenTime, float((DateTime::UtcNow() - _startLoadingTimeStamp).TotalSeconds()));
}

void SettingsData::InternalReset() {
    SetVibrationActive(!IsLowPerformanceDevice());
    SetSoundsActive(true);
    SetLocalNotificationsActive(false);
    SetVersionAppRater("");
    SetPlayerName("", "");
}
