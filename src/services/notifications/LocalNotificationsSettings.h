/*
 * Holds the title shared by the reminders and the list of timed ones. Each entry combines a fixed
 * wait, the bounds of a random addition, a text key and a type whose name serves as its id. The
 * data is only read through the getters here; LocalNotificationsSystem turns it into scheduled
 * reminders.
 */
#pragma once
#include "engine/assets/Assets.h"

// What every reminder is headed by, and those that call back players who simply stay away.
class LocalNotificationsSettings : public DataAsset {
public:
    // The names double as notification ids, so renaming one changes the id that is handed on when
    // a player returns by it.
    enum class NotificationType { Day1, Day3, Day7 };

    class TimedNotificationData {
    public:
        int SecondsToNotify() const { return _secondsToNotify; }
        int DelayMin() const { return _delayMin; }  // of a random delay on top, in seconds
        int DelayMax() const { return _delayMax; }  // never reached
        std::string NotificationId() const;
        const std::string& TextKey() const { return _textKey; }

        FIELDS(_secondsToNotify, _delayMin, _delayMax, _notificationType, _textKey)

    private:
        // With 86400, 0 and 600, the reminder comes 86400 to 86999 seconds after it is made.
        int _secondsToNotify = 0, _delayMin = 0, _delayMax = 0;
        NotificationType _notificationType{};
        std::string _textKey;
    };

    const std::string& NotificationTitle() const { return _notificationTitle; }
    const std::vector<TimedNotificationData>& TimedNotificationDatas() const { return _timedNotificationDatas; }

    FIELDS(_notificationTitle, _timedNotificationDatas)

private:
    std::string _notificationTitle = "Popfield 2048";
    std::vector<TimedNotificationData> _timedNotificationDatas;
};
// Must list each value of the enum, as NotificationId gets its text from here.
ENUM_NAMES(LocalNotificationsSettings::NotificationType, Day1, Day3, Day7)

inline std::string LocalNotificationsSettings::TimedNotificationData::NotificationId() const {
    return std::string(EnumText(_notificationType));
}
