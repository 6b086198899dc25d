#include "features/season/quests/QuestsReports.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/Challenges.h"
#include "core/services/ServiceLocator.h"
#include "engine/assets/Terms.h"
#include "features/season/quests/QuestsFeature.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "services/tracking/GameTrackingSystem.h"
#include "services/tracking/names/EventId.h"
#include "services/tracking/names/ParamId.h"

using Tracking::EventId;

// --- analytics

QuestsTracking::QuestsTracking() : _gameTrackingSystem(ServiceLocator::GetService<GameTrackingSystem>()) {}

void QuestsTracking::Send(std::string_view eventName, const std::string& questType) const {
    EventProperties parameters = _gameTrackingSystem->GetStatusParams();
    if (!questType.empty()) parameters[Tracking::ParamId::QuestType] = questType;
    _gameTrackingSystem->TrackEvent(eventName, std::move(parameters));
}

void QuestsTracking::TrackQuestCompleted(const std::string& questType) const {
    Send(EventId::QuestCompleted, questType);
}
void QuestsTracking::TrackQuestRewardClaimed(const std::string& questType) const {
    Send(EventId::QuestRewardClaimed, questType);
}
void QuestsTracking::TrackBonusRewardClaimed() const { Send(EventId::BonusRewardClaimed); }

// Evaluations know it by the name that the season's milestones have.
void QuestsTracking::TrackBonusRewardMissed() const { Send(EventId::SeasonMilestoneUnlocked); }

// --- reminders

QuestsLocalNotificationContoller::QuestsLocalNotificationContoller(const QuestsFeature& feature,
                                                                   const RemoteSettingsSystem& remoteSettingsSystem)
    : _feature(feature),
      _days1BeforeEnd(remoteSettingsSystem.GetConfigModel<Notification>("1dayBeforeEnd")),
      _days3BeforeEnd(remoteSettingsSystem.GetConfigModel<Notification>("3dayBeforeEnd")) {
    _disposable = LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* system) { OnCreateNotifications(*system); });
}

void QuestsLocalNotificationContoller::OnCreateNotifications(LocalNotificationsSystem& system) {
    if (!_feature.IsAvailable().Get() || _feature.Data().ClaimedFinalReward()) return;
    const std::int64_t remaining = _feature.Data().GetRemainingTime();
    for (const Notification* notification : {_days1BeforeEnd, _days3BeforeEnd})
        if (notification && notification->Time() < remaining)
            CreateTimeNotification(system, *notification, remaining - notification->Time());
}

void QuestsLocalNotificationContoller::CreateTimeNotification(LocalNotificationsSystem& system,
                                                              const Notification& notification, std::int64_t delay) {
    system.CreateNotification(Terms::Get(notification.Type()), delay, notification.Id());
}

void QuestsLocalNotificationContoller::CreateSoon(const Notification* notification) const {
    constexpr std::int64_t kSoon = 60;
    if (notification)
        CreateTimeNotification(*ServiceLocator::GetService<LocalNotificationsSystem>(), *notification, kSoon);
}
