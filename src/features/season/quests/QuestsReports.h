#pragma once
#include <string>
#include <string_view>

#include "engine/streams/Subject.h"

class GameTrackingSystem;
class LocalNotificationsSystem;
class QuestsFeature;
class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_QuestsLocalNotifications;
}

// Tells analytics what players reach in their quests, and what they take or miss.
class QuestsTracking {
public:
    QuestsTracking();

    void TrackQuestCompleted(const std::string& questType) const;
    void TrackQuestRewardClaimed(const std::string& questType) const;
    void TrackBonusRewardClaimed() const;
    void TrackBonusRewardMissed() const;

private:
    void Send(std::string_view eventName, const std::string& questType = {}) const;

    GameTrackingSystem* _gameTrackingSystem;
};

// Reminds those who are away that the quests come to their end.
class QuestsLocalNotificationContoller {
public:
    QuestsLocalNotificationContoller(const QuestsFeature& feature, const RemoteSettingsSystem& remoteSettingsSystem);

    // --- for testers: in a minute
    void CreateOneDayNotification() const { CreateSoon(_days1BeforeEnd); }
    void CreateThreeDayNotification() const { CreateSoon(_days3BeforeEnd); }

private:
    using Notification = Tamber::Data::Remote::Config::Model::RCM_QuestsLocalNotifications;

    void OnCreateNotifications(LocalNotificationsSystem& system);
    static void CreateTimeNotification(LocalNotificationsSystem& system, const Notification& notification,
                                       std::int64_t delay);
    void CreateSoon(const Notification* notification) const;

    const QuestsFeature& _feature;
    const Notification *_days1BeforeEnd, *_days3BeforeEnd;
    Subscription _disposable;
};
