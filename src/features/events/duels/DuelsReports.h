/*
 * Declares the two reporters of duels, one for local notifications and one for analytics. Both
 * hold a reference to DuelsFeature and must not outlive it. They only read from it.
 */
#pragma once
#include <string>
#include <string_view>

#include "engine/data/Json.h"
#include "engine/streams/Subscription.h"

class DuelsFeature;
class GameTrackingSystem;
class LocalNotificationsSystem;
class RemoteSettingsSystem;
namespace Tamber::Data::Remote::Config::Model {
class RCM_DuelsLocalNotifications;
}

// Reminds those who are away that it is their turn, and of its end.
class DuelsLocalNotificationController {
public:
    DuelsLocalNotificationController(const DuelsFeature& duelsFeature,
                                     const RemoteSettingsSystem& remoteSettingsSystem);

private:
    using Notification = Tamber::Data::Remote::Config::Model::RCM_DuelsLocalNotifications;

    void OnCreateNotifications(LocalNotificationsSystem& notificationsSystem) const;
    void CreateTimeNotification(LocalNotificationsSystem& notificationsSystem, int time,
                                const Notification* notification) const;

    const DuelsFeature& _duelsFeature;
    // Looked up once in the constructor and not owned. Each may be null, and is checked before it
    // is used.
    const Notification *_duelStarted, *_duelEnded, *_hours3BeforeEnd, *_hours1BeforeEnd;
    // Keeps the controller listening; the handler it holds captures this.
    Subscription _disposables;
};

// Tells analytics how duels go.
class DuelsTrackingController {
public:
    explicit DuelsTrackingController(const DuelsFeature& duelsFeature);

    void TrackDuelStart() const;
    void TrackEmojiSent(const std::string& emojiIndex) const;
    void TrackTurnEnd(int timeSpentOnTurn, int levelsAttemptsToCompleteChallenge) const;
    void TrackDuelEnd(bool win) const;  // while it is still known how it went

private:
    // The way to analytics for the Track methods: more holds what is particular to one event, and
    // the common parameters are added.
    void Send(std::string_view eventName, const json::object& more) const;

    GameTrackingSystem* _gameTrackingSystem;
    const DuelsFeature& _duelsFeature;
};
