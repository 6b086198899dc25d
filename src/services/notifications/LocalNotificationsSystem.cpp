#include "services/notifications/LocalNotificationsSystem.h"

#include "engine/base/Log.h"

Subject<LocalNotificationsSystem*>& LocalNotificationsSystem::OnCreateNotifications() {
    static Subject<LocalNotificationsSystem*> asked;
    return asked;
}

void LocalNotificationsSystem::CreateNotification(const std::string&, std::int64_t, const std::string&) {
    Log::Missing("LocalNotificationsSystem");
}
