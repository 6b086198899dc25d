/*
 * Makes reminders when the game loses focus and clears them when it regains it. On leaving,
 * OnCreateNotifications lets others add theirs through CreateNotification, and then the timed ones
 * from the settings follow. On return the pending ones are cancelled, and a tapped reminder is
 * tracked and announced by its id. All of this hangs on _permissionsGranted, which is false until
 * the systems are ready.
 */
#include "services/notifications/LocalNotificationsSystem.h"

#include "core/services/BreadcrumbsLogger.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "engine/base/Random.h"
#include "game/player/PlayerDataSystem.h"
#include "services/notifications/LocalNotificationsSettings.h"
#include "services/tracking/GameTrackingSystem.h"
#include "ui/SettingsData.h"

REGISTER_ASSET(LocalNotificationsSettings);
REGISTER_ASSET(LocalNotificationsSystem);

Subject<LocalNotificationsSystem*>& LocalNotificationsSystem::OnCreateNotifications() {
    // Created at the first call, so subscribers may come at any time, even before the system
    // itself exists.
    static Subject<LocalNotificationsSystem*> asked;
    return asked;
}

Subject<std::string>& LocalNotificationsSystem::OnAppOpenFromNotification() {
    static Subject<std::string> opened;
    return opened;
}

void LocalNotificationsSystem::OnAllSystemsReady() {
    _gameTrackingSystem = ServiceLocator::GetService<GameTrackingSystem>();
    _permissionsGranted = true;
    // Must come before InitLocalNotifications, which takes the saved tap and clears the saved
    // list. The tracking system and the permission have to be set by then as well.
    _device.Open();
    InitLocalNotifications();
}

void LocalNotificationsSystem::_OnApplicationFocus(bool hasFocus) {
    if (hasFocus)
        InitLocalNotifications();
    else
        CreateNotifications();
}

void LocalNotificationsSystem::InitLocalNotifications() {
    // Also keeps out focus changes that come before OnAllSystemsReady, when _gameTrackingSystem is
    // still null.
    if (!_permissionsGranted) return;
    _device.CancelAll();
    // An empty id means that the player didn't come by a reminder, so nothing is tracked or
    // announced.
    const std::string opened = _device.TakeOpened();
    if (opened.empty()) return;
    _gameTrackingSystem->TrackLocalNotifications(opened);
    OnAppOpenFromNotification().Emit(opened);
}

void LocalNotificationsSystem::CreateNotifications() {
    if (!_permissionsGranted) return;
    BreadcrumbsLogger::Log("[LocalNotificationSystem] CreateNotifications");
    OnCreateNotifications().Emit(this);
    CreateTimedNotifications();
}

void LocalNotificationsSystem::CreateTimedNotifications() {
    for (const auto& reminder : _localNotificationsSettings->TimedNotificationDatas())
        CreateNotification(Terms::Get(reminder.TextKey()),
                           reminder.SecondsToNotify() + Random::Range(reminder.DelayMin(), reminder.DelayMax()),
                           reminder.NotificationId());
}

void LocalNotificationsSystem::CreateNotification(const std::string& localizedText, std::int64_t delayInSeconds,
                                                  const std::string& notificationId) {
    // A delay of 0 or less is dropped without notice, so callers may pass the plain difference to
    // a time that is already past.
    if (delayInSeconds <= 0 || !_permissionsGranted) return;
    _device.Schedule(_localNotificationsSettings->NotificationTitle(), localizedText, delayInSeconds, notificationId);
}

void LocalNotificationsSystem::NotificationRequested(bool granted) {
    _playerDataSystem->PlayerData()->SettingsData().SetLocalNotificationsActive(granted);
    // Set before InitLocalNotifications, which would otherwise return at once. After a refusal,
    // neither that method nor the creation of reminders does anything.
    _permissionsGranted = granted;
    if (granted) InitLocalNotifications();
}
