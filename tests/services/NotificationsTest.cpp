#include <gmock/gmock.h>

#include "core/time/TimeUtils.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "features/season/daily_bonus/DailyBonusFeature.h"
#include "features/season/quests/QuestsData.h"
#include "features/season/quests/QuestsFeature.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "services/notifications/LocalNotificationsSystem.h"
#include "tests/RunningGame.h"

using testing::ElementsAre, testing::Ge, testing::IsEmpty, testing::Lt;

namespace {
struct NotificationsTest : testing::Test {
    std::vector<std::string> Ids() {
        std::vector<std::string> ids;
        for (const auto& notification : device.Pending()) ids.push_back(notification.customData);
        return ids;
    }
    template <class T>
    static T& Enable() {
        auto& features = *ServiceLocator::GetService<FeaturesSystem>();
        T& feature = *features.GetFeature<T>();
        if (!feature.IsEnabled()) features.EnableFeature(feature, 0);
        return feature;
    }

    static constexpr double kMorning = 1699948800;  // the hours for today's reminders are still to come
    RunningGame game{{}, kMorning};
    LocalNotificationsSystem& system = *ServiceLocator::GetService<LocalNotificationsSystem>();
    DeviceNotifications& device = system.Device();
};
}  // namespace

TEST_F(NotificationsTest, WaitForThoseWhoAreAwayOnly) {
    for (int i = 0; i < 2; ++i) {
        World::TellFocus(false);
        const std::vector<std::string> ids = Ids();
        for (const char* id : {"Day1", "Day3", "Day7"}) EXPECT_EQ(std::ranges::count(ids, id), 1);
        EXPECT_EQ(ids.front(), "Day1");
        EXPECT_THAT(device.Pending().front().due - TimeUtils::Timestamp(), testing::AllOf(Ge(86400 - 1), Lt(90000)));
        World::TellFocus(true);
        EXPECT_THAT(Ids(), IsEmpty());
    }
    system.CreateNotification("Too late", 0, "Late");
    EXPECT_THAT(Ids(), IsEmpty());
    system.NotificationRequested(false);
    World::TellFocus(false);
    EXPECT_THAT(Ids(), IsEmpty());
}

TEST_F(NotificationsTest, TellOnceWhichOfThemBroughtThePlayer) {
    std::vector<std::string> opened;
    const Subscription listening = LocalNotificationsSystem::OnAppOpenFromNotification().Subscribe(
        [&](const std::string& id) { opened.push_back(id); });
    for (int i = 0; i < 2; ++i) {
        World::TellFocus(false);
        if (i == 0) device.Tap("DailyBonus");
        World::TellFocus(true);
    }
    EXPECT_THAT(opened, ElementsAre("DailyBonus"));
}

TEST_F(NotificationsTest, AreTrueWhenTheyAppear) {
    game.Player().PlayerProgressionData().SetCurrentLevel(20);
    game.Player().LivesData().SetLives(1, GameTime::CurrentGameTimeTimestamp());
    const auto& bonus = Enable<DailyBonusFeature>();
    const auto& quests = Enable<QuestsFeature>();
    const auto& lives = *ServiceLocator::GetService<LivesSystem>();
    const std::map<std::string, std::function<bool()>> claims{
        {"FullLives", [&] { return lives.HasMaxLives(); }},
        {"DailyBonus", [&] { return bonus.DailyState() == DailyBonusFeature::DailyBonusState::ReadyToBeOpen; }},
        {"3dayBeforeEnd", [&] { return std::abs(quests.Data().GetRemainingTime() - 3 * 86400) < 60; }},
        {"1dayBeforeEnd", [&] { return std::abs(quests.Data().GetRemainingTime() - 86400) < 60; }},
    };
    World::TellFocus(false);
    std::size_t checked = 0;
    std::int64_t now = TimeUtils::Timestamp();
    for (const auto& notification : std::vector(device.Pending())) {
        game.SkipSeconds(double(notification.due - std::exchange(now, notification.due)));
        game.PassSeconds(1.1);
        const auto claim = claims.find(notification.customData);
        if (claim == claims.end()) continue;
        EXPECT_TRUE(claim->second()) << notification.text;
        ++checked;
    }
    EXPECT_EQ(checked, claims.size());
}
