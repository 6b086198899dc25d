/*
 * Schedules local notifications for a running season whenever the notification system asks for
 * them: at most one about the tiers reached, and reminders counted back from the season's end.
 * Which milestone is due is stored in the season's data as the lower bound of its range, and that
 * number links the methods here. Creating a notification doesn't move it on. That happens when the
 * player returns after the delay has passed, or when the tier count has outgrown the range.
 */
#include "features/season/reports/SeasonPassLocalNotificationController.h"

#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/SeasonPass.h"
#include "core/time/GameTimeExtension.h"
#include "core/util/StringUtils.h"
#include "engine/assets/Terms.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "services/notifications/LocalNotificationsSystem.h"

SeasonPassLocalNotificationController::SeasonPassLocalNotificationController(
    SeasonPassSystem& system, const RemoteSettingsSystem& remoteSettingsSystem)
    : _seasonPassSystem(system) {
    const auto find = [&](std::string_view id) { return remoteSettingsSystem.GetConfigModel<Notification>(id); };
    // The order matters: NextAfter and CheckNotificationsSent take the following entry as the next
    // milestone.
    _milestones = {find("seasonStarted"), find("milestone10"), find("milestone20")};
    _beforeEnd = {find("3daysBeforeEnd"), find("1dayBeforeEnd"), find("6hoursBeforeEnd"), find("1hourBeforeEnd")};
    const auto isMissing = [](const Notification* notification) { return !notification; };
    // One missing entry leaves the whole feature unsubscribed, so the methods that create
    // notifications can dereference each entry without a check.
    if (std::ranges::any_of(_milestones, isMissing) || std::ranges::any_of(_beforeEnd, isMissing)) {
        Log::Error("A local notification of the season pass isn't configured");
        return;
    }
    _disposables = LocalNotificationsSystem::OnCreateNotifications().Subscribe(
        [this](LocalNotificationsSystem* notifications) { OnCreateNotifications(*notifications); });
}

// In debug mode every delay becomes 60, whatever was configured. Comparisons use the same value,
// so they agree with what was scheduled.
std::int64_t SeasonPassLocalNotificationController::GetTime(std::int64_t time) const {
    constexpr std::int64_t kSoon = 60;
    return _seasonPassSystem.IsDebugLocalNotificationsEnabled ? kSoon : time;
}

void SeasonPassLocalNotificationController::OnCreateNotifications(LocalNotificationsSystem& system) {
    if (!_seasonPassSystem.IsSeasonPassAvailable()) return;
    _seasonPassSystem.Data().SetLastTimeWentBackground();
    CreateMilestoneNotification(system);
    CreateTimeNotifications(system);
}

// The one whose turn it is, if the player has reached as much as it tells of. Who is beyond that waits for the next.
void SeasonPassLocalNotificationController::CreateMilestoneNotification(LocalNotificationsSystem& system) {
    SeasonPassData& data = _seasonPassSystem.Data();
    const auto pending =
        std::ranges::find(_milestones, data.NextLocalNotificationToBeSent(),
                          [](const Notification* milestone) { return milestone->MilestoneRangeMin(); });
    // Also the way out once all milestones are done, as the -1 from NextAfter is meant to match no
    // lower bound.
    if (pending == _milestones.end()) return;
    const Notification& milestone = **pending;
    const int count = data.RewardsMilestoneCount();
    if (count < milestone.MilestoneRangeMin()) return;
    // With a range of 10 to 19, a count of 23 creates nothing now. It only stores the next
    // milestone, which is looked at on the next call.
    if (count > milestone.MilestoneRangeMax()) return data.SetNextLocalNotificationToBeSent(NextAfter(pending));
    if (GetTime(milestone.Time()) >= data.GetRemainingTime()) return;  // the season will be over
    system.CreateNotification(Terms::Format(milestone.Type(), count), GetTime(milestone.Time()), milestone.Id());
    // CheckNotificationsSent does nothing until this flag is set, so the sequence can't advance
    // there before the first milestone was scheduled.
    if (pending == _milestones.begin()) data.SetFirstNotificationSent(true);
}

void SeasonPassLocalNotificationController::CreateTimeNotifications(LocalNotificationsSystem& system) {
    const std::int64_t remaining = _seasonPassSystem.Data().GetRemainingTime();
    // Time() counts back from the end here. With 90000 remaining, a reminder of 86400 is scheduled
    // 3600 from now, while one of 259200 is left out because its moment has passed.
    for (const Notification* reminder : _beforeEnd)
        if (GetTime(reminder->Time()) < remaining)
            system.CreateNotification(Terms::Get(reminder->Type()), GetTime(remaining - reminder->Time()),
                                      reminder->Id());
}

// Whoever was away for less than its delay gets the same one next time.
void SeasonPassLocalNotificationController::CheckNotificationsSent() {
    SeasonPassData& data = _seasonPassSystem.Data();
    if (!_seasonPassSystem.IsSeasonPassAvailable() || !data.FirstNotificationSent()) return;
    const std::int64_t away = GameTimeExtension::CurrentLocalGameTimeTimestamp() - data.LastTimeLostFocus();
    const int count = data.RewardsMilestoneCount();
    for (auto milestone = _milestones.begin(); milestone != _milestones.end(); ++milestone) {
        const auto next = std::next(milestone);
        const int from = (*milestone)->MilestoneRangeMin();
        const bool isBelowNext = next == _milestones.end() || count < (*next)->MilestoneRangeMax();
        if (data.NextLocalNotificationToBeSent() != from || count < from || !isBelowNext) continue;
        // Being away longer than the delay counts as having received it. With a delay of 3600, an
        // absence of 4000 moves on and one of exactly 3600 doesn't.
        if (away > GetTime((*milestone)->Time())) data.SetNextLocalNotificationToBeSent(NextAfter(milestone));
        // Ends the search after one match. Going on would compare the next entry with the value
        // just stored, and one absence could skip several milestones.
        return;
    }
}

// Gives the key under which the following milestone is found again, its lower bound, or -1 after
// the last one.
int SeasonPassLocalNotificationController::NextAfter(Milestones::const_iterator milestone) const {
    constexpr int kNoneLeft = -1;
    const auto next = std::next(milestone);
    return next == _milestones.end() ? kNoneLeft : (*next)->MilestoneRangeMin();
}
