#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/FieldTable.h"
#include "engine/streams/Subscription.h"

// The reminders that a phone would show while the game is away. Here they are a list among the preferences; the event
// log tells of each that comes due while the program still runs.
class DeviceNotifications {
public:
    struct Notification {
        std::string title, text, customData;
        std::int64_t due = 0;  // by the device's clock, in Unix seconds
        FIELDS(title, text, customData, due)
    };

    void Open();  // what is left of the last run
    void CancelAll();
    void Schedule(std::string title, std::string text, std::int64_t delayInSeconds, std::string customData);
    const std::vector<Notification>& Pending() const { return _pending; }  // the next one first

    // The custom data of the one by which the player came. It is told once.
    std::string TakeOpened();
    void Tap(std::string customData);  // the next time that the game comes to the front, it is by this one

    FIELDS(_opened, _pending)

private:
    void ShowDue();
    void Save() const;

    std::string _opened;
    std::vector<Notification> _pending;
    Subscriptions _timers;
};
