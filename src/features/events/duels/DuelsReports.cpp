/*
 * Plans reminders for the current turn and sends analytics events about duels. Reminders are made
 * when LocalNotificationsSystem asks for them, from the turn as it stands at that moment.
 * Analytics events are sent when one of the Track methods is called, and all go through Send,
 * which adds what they have in common. Both read the live state of DuelsFeature and keep no copy,
 * so the moment of a call decides what is reported.
 */
#include "features/events/duels/DuelsReports.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "features/events/duels/DuelsData.h"
#include "features/events/duels/DuelsEventsController.h"
#include "features/events/duels/DuelsFeature.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "services/tracking/names/ParamId.h"

using Tracking::EventId;
using Tracking::ParamId;

// --- reminders

DuelsLocalNotificationController::DuelsLocalNotificationController(const DuelsFeature& duelsFeature,
                                                                   const RemoteSettingsSystem& remoteSettingsSystem)
    : _duelsFeature(duelsFeature),
      _duelStarted(remoteSettingsSystem.GetConfigModel<Notification>("duelStarted")),
      _duelEnded(remoteSettingsSystem.GetConfigModel<Notification>("duelEnded")),
      _hours3BeforeEnd(remoteSettingsSystem.GetConfigModel<Notification>("3hoursBeforeEnd")),
      _hours1BeforeEnd(remoteSettingsSystem.GetConfigModel<Notification>("1hourBeforeEnd")) {
    _disposables = LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* system) { OnCreateNotifications(*system); });
}

void DuelsLocalNotificationController::OnCreateNotifications(LocalNotificationsSystem& notificationsSystem) const {
    if (!_duelsFeature.IsAvailable().Get()) return;
    // Here Time() is the delay from now, while for the two reminders below it is the time left
    // before the end.
    if (_duelsFeature.EventsController().ChallengeIndex() == 0 && _duelStarted)
        CreateTimeNotification(notificationsSystem, _duelStarted->Time(), _duelStarted);

    // A reminder is planned only if its moment is still ahead. With 9000 left, one with a Time()
    // of 10800 is skipped, and one with 3600 is planned for 9000 - 3600 = 5400. If both are equal
    // it is skipped too, as the delay would be 0.
    const int remaining = _duelsFeature.Data().GetTurnRemainingTime();
    if (_duelsFeature.Data().IsPlayerTurn())
        for (const Notification* notification : {_hours3BeforeEnd, _hours1BeforeEnd})
            if (notification && remaining > notification->Time())
                CreateTimeNotification(notificationsSystem, remaining - notification->Time(), notification);
    // Planned whoever has the turn, at the very end of it; the Time() of this one is not used.
    if (remaining > 0) CreateTimeNotification(notificationsSystem, remaining, _duelEnded);
}

void DuelsLocalNotificationController::CreateTimeNotification(LocalNotificationsSystem& notificationsSystem, int time,
                                                              const Notification* notification) const {
    constexpr int kSoon = 60;
    // _duelEnded arrives here unchecked, so a reminder without a config entry is dropped at this
    // point.
    if (!notification) return;
    // For tests each reminder comes after the same short delay, whatever was worked out for it.
    const bool isTest = _duelsFeature.Data().IsDebugLocalNotificationsEnabled();
    notificationsSystem.CreateNotification(Terms::Get(notification->Type()), isTest ? kSoon : time, notification->Id());
}

// --- analytics

DuelsTrackingController::DuelsTrackingController(const DuelsFeature& duelsFeature)
    : _gameTrackingSystem(ServiceLocator::GetService<GameTrackingSystem>()), _duelsFeature(duelsFeature) {}

void DuelsTrackingController::Send(std::string_view eventName, const json::object& more) const {
    const DuelsEventsController& events = _duelsFeature.EventsController();
    EventProperties parameters = _gameTrackingSystem->GetStatusParams();
    parameters[ParamId::DuelId] = _duelsFeature.Data().DuelEventIndex();
    parameters[ParamId::DuelChallengeType] = events.CurrentChallengeType();
    parameters[ParamId::DuelRewardType] = _duelsFeature.CurrentRewardType();
    // Added last, so a parameter given by the caller replaces a common one of the same name.
    for (const auto& [name, value] : more) parameters[name] = value;
    _gameTrackingSystem->TrackEvent(eventName, std::move(parameters));
}

void DuelsTrackingController::TrackDuelStart() const {
    Send(EventId::DuelStart, {{ParamId::DuelPlayerTurn, _duelsFeature.Data().IsPlayerTurn()}});
}

void DuelsTrackingController::TrackEmojiSent(const std::string& emojiIndex) const {
    Send(EventId::DuelEmojiSent, {{ParamId::DuelEmojiIndex, emojiIndex}});
}

void DuelsTrackingController::TrackTurnEnd(int timeSpentOnTurn, int levelsAttemptsToCompleteChallenge) const {
    // The turn number is sent as text, the time and the attempts as numbers; whoever evaluates the
    // events sees that difference.
    Send(EventId::DuelTurnEnd,
         {{ParamId::DuelTurnNumber, std::to_string(_duelsFeature.EventsController().ChallengeIndex())},
          {ParamId::DuelTurnTimeToCompleted, timeSpentOnTurn},
          {ParamId::DuelLevelsToCompleted, levelsAttemptsToCompleteChallenge}});
}

void DuelsTrackingController::TrackDuelEnd(bool win) const {
    // The player's own count goes out beside the count for the duel, both as text.
    Send(EventId::DuelEnd,
         {{ParamId::DuelPlayerTurns, std::to_string(_duelsFeature.Data().PlayerChallengeIndex())},
          {ParamId::DuelTotalTurns, std::to_string(_duelsFeature.EventsController().ChallengeIndex())},
          {ParamId::DuelIsWinner, win}});
}
