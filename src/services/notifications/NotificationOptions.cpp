#include "core/services/ServiceLocator.h"
#include "core/time/TimeUtils.h"
#include "debug/panel/DebugOptionsPanel.h"
#include "driver/Script.h"
#include "services/notifications/LocalNotificationsSystem.h"

// What testers and scripts see of the reminders, and how they come back by one of them.

namespace {
DeviceNotifications& Device() { return ServiceLocator::GetService<LocalNotificationsSystem>()->Device(); }

// [{"id": "FullLives", "in": 540, "text": …}, …]
json::value DescribeNotifications() {
    json::array pending;
    for (const auto& notification : Device().Pending())
        pending.push_back(json::object{{"id", notification.customData},
                                       {"in", notification.due - TimeUtils::Timestamp()},
                                       {"text", notification.text}});
    return pending;
}
SHOW("notifications", DescribeNotifications);
}  // namespace

namespace DebugPanels {

class NotificationOptions : public OptionContainer {
public:
    NotificationOptions() {
        Category("Notifications");
        Value<std::string>("Pending", [] { return ToText(DescribeNotifications()); });
        Value("Id", _id);
        Button("ComeBackByIt", [this] { Device().Tap(_id); });
    }

private:
    std::string _id = "DailyBonus";
};
REGISTER_GAME_OPTIONS(NotificationOptions);

}  // namespace DebugPanels
