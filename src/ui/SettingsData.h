#pragma once
#include "core/persistence/PersistentBaseData.h"
#include "core/time/DateTime.h"

// What the player has set: vibration, sounds, name and avatar.
class SettingsData : public PersistentBaseData {
public:
    SettingsData();

    bool VibrationActive() const { return _vibrationActive; }
    void SetVibrationActive(bool active) { Change(_vibrationActive, active); }
    bool SoundsActive() const { return _soundsActive; }
    void SetSoundsActive(bool active) { Change(_soundsActive, active); }
    bool LocalNotificationsActive() const { return _localNotificationsActive; }
    void SetLocalNotificationsActive(bool active) { Change(_localNotificationsActive, active); }

    const std::string& PlayerName() const { return _playerNameReactive.Get(); }
    const std::string& PlayerAvatar() const { return _playerAvatarReactive.Get(); }
    const Reactive<std::string>& PlayerNameReactive() const { return _playerNameReactive; }
    const Reactive<std::string>& PlayerAvatarReactive() const { return _playerAvatarReactive; }
    void SetPlayerName(std::string playerName, std::string playerAvatar);

    bool IsEventTooltipType() const { return _isEventTooltipType; }
    bool SetNewTooltipType();  // the other one; gives it
    const std::string& VersionAppRater() const { return _versionAppRater; }
    void SetVersionAppRater(std::string version) { Change(_versionAppRater, std::move(version)); }

    // How long the last way back from a level to the city took.
    void StartLoadingTime() { _startLoadingTimeStamp = DateTime::UtcNow(); }
    void UpdateLoadingScreenTime();
    float LoadingScreenTime() const { return _loadingScreenTime; }

    void InternalReset() override;

    FIELDS(_vibrationActive, _soundsActive, _localNotificationsActive, _isEventTooltipType, _versionAppRater,
           _loadingScreenTime, _playerNameReactive, _playerAvatarReactive)

private:
    bool _vibrationActive, _soundsActive = true, _localNotificationsActive = false;
    bool _isEventTooltipType = false;
    std::string _versionAppRater;  // in which the player was last asked to rate the game
    float _loadingScreenTime = 0;
    Reactive<std::string> _playerNameReactive, _playerAvatarReactive;
    DateTime _startLoadingTimeStamp;
};
