#pragma once
#include <string>

#include "engine/streams/Subject.h"

// Reminders that the device shows while the game is closed. Until they are built, nobody is asked for any.
class LocalNotificationsSystem {
public:
    // The game is left: whoever has something to remind of makes it now.
    static Subject<LocalNotificationsSystem*>& OnCreateNotifications();
    void CreateNotification(const std::string& localizedText, std::int64_t delayInSeconds,
                            const std::string& notificationId);
};
