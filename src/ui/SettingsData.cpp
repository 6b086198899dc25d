#include "ui/SettingsData.h"

#include "presentation/camera/QualityManager.h"

// Small phones stutter when they vibrate.
SettingsData::SettingsData() : _vibrationActive(!QualityManager::LowPerformance()) {}

void SettingsData::SetPlayerName(std::string playerName, std::string playerAvatar) {
    Change(_playerNameReactive, std::move(playerName));
    Change(_playerAvatarReactive, std::move(playerAvatar));
}

bool SettingsData::SetNewTooltipType() {
    _isEventTooltipType = !_isEventTooltipType;
    return _isEventTooltipType;
}

void SettingsData::UpdateLoadingScreenTime() {
    const DateTime start = std::exchange(_startLoadingTimeStamp, DateTime());
    if (start == DateTime()) return;  // the city came first: there was no way back
    Change(_loadingScreenTime, float((DateTime::UtcNow() - start).TotalSeconds()));
}

void SettingsData::InternalReset() {
    SetVibrationActive(!QualityManager::LowPerformance());
    SetSoundsActive(true);
    SetLocalNotificationsActive(false);
    SetVersionAppRater("");
    SetPlayerName("", "");
}
