/*
 * Keeps the pending reminders sorted by due time and mirrors them in the preferences. Scheduling
 * adds an entry and a timer; when a timer fires, whatever is due moves to the event log. The id of
 * a tapped reminder is kept separately until TakeOpened hands it out.
 */
#include "services/notifications/DeviceNotifications.h"

#include "core/time/TimeUtils.h"
#include "engine/assets/Preferences.h"
#include "engine/base/Log.h"
#include "engine/data/Fields.h"
#include "engine/streams/Timers.h"

namespace {
constexpr std::string_view kPreference = "device.notifications";
}

void DeviceNotifications::Open() {
    // If the text can't be parsed, the fields keep their present values.
    if (const auto saved = ParseJson(Preferences::GetText(kPreference))) ReadFields(*this, *saved);
}

void DeviceNotifications::Save() const { Preferences::SetText(kPreference, ToText(WriteFields(*this))); }

// Leaves _opened alone, so a tap can still be taken after the reminders are cancelled.
void DeviceNotifications::CancelAll() {
    _timers.Clear();
    _pending.clear();
    Save();
}

void DeviceNotifications::Schedule(std::string title, std::string text, std::int64_t delayInSeconds,
                                   std::string customData) {
    Notification made{std::move(title), std::move(text), std::move(customData),
                      TimeUtils::Timestamp() + delayInSeconds};
    // Inserts behind entries with the same time: with 100, 200 and 300 pending, a new 200 goes
    // third. ShowDue needs this order.
    _pending.insert(std::ranges::upper_bound(_pending, made.due, {}, &Notification::due), std::move(made));
    Save();
    _timers += Timers::After(
        double(delayInSeconds), [this] { ShowDue(); }, TimerClock::Unscaled);
}

void DeviceNotifications::ShowDue() {
    // Stops at the first entry that isn't due, since all behind it are due no earlier. One call
    // may show several.
    while (!_pending.empty() && _pending.front().due <= TimeUtils::Timestamp()) {
        const Notification shown = _pending.front();
        _pending.erase(_pending.begin());
        Log::Event("notification", shown.customData, {{"title", shown.title}, {"text", shown.text}});
    }
    Save();
}

std::string DeviceNotifications::TakeOpened() {
    std::string opened = std::exchange(_opened, {});
    // Saved at once, so that the same tap isn't told again after a restart.
    if (!opened.empty()) Save();
    return opened;
}

void DeviceNotifications::Tap(std::string customData) {
    _opened = std::move(customData);
    Save();
}
