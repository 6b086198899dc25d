#pragma once
#include "core/services/AssetSystem.h"
#include "services/notifications/DeviceNotifications.h"

class GameTrackingSystem;
class LocalNotificationsSettings;
class PlayerDataSystem;

// Reminds players who are away. Everybody who has something to remind of makes it when the game is left; whatever is
// still to come is cancelled when the player is back.
class LocalNotificationsSystem : public AssetSystem {
public:
    // The game is left: whoever has something to remind of makes it now.
    static Subject<LocalNotificationsSystem*>& OnCreateNotifications();
    static Subject<std::string>& OnAppOpenFromNotification();  // by the id of the one that the player tapped on

    // Nothing if it were due already.
    void CreateNotification(const std::string& localizedText, std::int64_t delayInSeconds,
                            const std::string& notificationId);
    void NotificationRequested(bool granted);  // the player was asked whether he wants any

    DeviceNotifications& Device() { return _device; }  // for testers

    void OnAllSystemsReady() override;
    void _OnApplicationFocus(bool hasFocus) override;

    FIELDS(_localNotificationsSettings, _playerDataSystem)

private:
    void InitLocalNotifications();
    void CreateNotifications();
    void CreateTimedNotifications();

    Link<LocalNotificationsSettings> _localNotificationsSettings;
    Link<PlayerDataSystem> _playerDataSystem;
    GameTrackingSystem* _gameTrackingSystem = nullptr;
    DeviceNotifications _device;
    bool _permissionsGranted = false;
};
