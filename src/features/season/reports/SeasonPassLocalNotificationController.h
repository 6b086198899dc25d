#pragma once
#include <array>
#include <cstdint>

#include "engine/streams/Subscription.h"

class LocalNotificationsSystem;
class RemoteSettingsSystem;
class SeasonPassSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_SeasonPassLocalNotifications;
}

// Reminds players who are away of their season: of what they can reach, one tier notification after the other, and of
// its last days and hours.
class SeasonPassLocalNotificationController {
public:
    SeasonPassLocalNotificationController(SeasonPassSystem& system, const RemoteSettingsSystem& remoteSettingsSystem);

    void CheckNotificationsSent();  // the player is back: what came meanwhile doesn't come again

private:
    using Notification = Tamber::Data::Remote::Config::Model::RCM_SeasonPassLocalNotifications;
    using Milestones = std::array<const Notification*, 3>;

    void OnCreateNotifications(LocalNotificationsSystem& system);
    void CreateMilestoneNotification(LocalNotificationsSystem& system);
    void CreateTimeNotifications(LocalNotificationsSystem& system);
    int NextAfter(Milestones::const_iterator milestone) const;
    std::int64_t GetTime(std::int64_t time) const;

    SeasonPassSystem& _seasonPassSystem;
    Milestones _milestones;  // the season has begun, then some tiers are reached
    std::array<const Notification*, 4> _beforeEnd;
    Subscription _disposables;
};
