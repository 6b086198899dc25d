#include <gtest/gtest.h>

#include "core/time/GameTime.h"
#include "core/time/GameTimeExtension.h"
#include "core/time/TimeUtils.h"
#include "engine/Engine.h"

namespace {
constexpr std::int64_t kJanuary31 = 1706745599;  // 2024-01-31 23:59:59 UTC

struct TimeTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1, .startTime = double(kJanuary31)}};
};
}  // namespace

TEST_F(TimeTest, DatesFollowTheCalendar) {
    const DateTime leapDay = DateTime(2024, 2, 28, 23, 59, 59) + TimeSpan::FromWholeSeconds(1);
    EXPECT_EQ(leapDay, DateTime(2024, 2, 29));
    EXPECT_EQ(leapDay.Month() * 100 + leapDay.Day(), 229);
    EXPECT_EQ(DateTime(), DateTime(1, 1, 1));
    EXPECT_EQ(GameTime::GetUnixTimestampSeconds(DateTime()), -62135596800);
    EXPECT_EQ(TimeUtils::GetDateTime(kJanuary31), DateTime(2024, 1, 31, 23, 59, 59));
}

TEST_F(TimeTest, TheGameClockDoesntFollowTheDevice) {
    GameTime::ResetTime();
    EXPECT_EQ(GameTime::CurrentGameTimeTimestamp(), kJanuary31);
    Clock::ShiftDeviceClock(86400);
    for (int frame = 0; frame < 60; ++frame) Clock::BeginFrame(1 / 60.0);
    EXPECT_EQ(GameTime::CurrentGameTimeTimestamp(), kJanuary31 + 1);

    GameTime::UpdateTime(DateTime(2030, 1, 1), Clock::RealSinceStart() - 2);
    EXPECT_EQ(GameTime::CurrentGameTime(), DateTime(2030, 1, 1, 0, 0, 2));
}

// Else what was paid for would be over: there may be no network to ask again.
TEST_F(TimeTest, ADeviceWhoseClockWasSetAfterAnEmptyBatteryIsNotTakenToTheFuture) {
    constexpr double kDay = 86400, kHour = 3600;
    const auto startAfter = [](double whenAsked, double later) {
        Clock::ShiftDeviceClock(whenAsked);
        GameTime::UpdateTime(TimeUtils::GetDateTime(kJanuary31), Clock::RealSinceStart());
        GameTime::RememberServerTime();
        Clock::ShiftDeviceClock(later - whenAsked);
        GameTime::ResetTime();
        Clock::ShiftDeviceClock(-later);
        return GameTime::CurrentGameTimeTimestamp() - kJanuary31;
    };
    EXPECT_EQ(startAfter(-40 * kDay, -kHour), 0);
    for (const double behind : {2 * kHour, 2 * kDay, 40 * kDay})
        EXPECT_EQ(startAfter(-behind, -behind + 600), 600) << "one that is always behind is corrected";
}

TEST_F(TimeTest, DaysBeginAtMidnightHereOrInUtc) {
    Clock::FixLocalOffset(2 * 3600);
    GameTime::ResetTime();
    EXPECT_EQ(GameTimeExtension::NextDayGameTimeTimestamp(), kJanuary31 + 1);
    EXPECT_EQ(GameTimeExtension::NextLocalDayGameTimeTimestamp(), kJanuary31 + 1 + 2 * 3600);
    EXPECT_EQ(GameTimeExtension::CurrentLocalGameTime(), DateTime(2024, 2, 1, 1, 59, 59));

    std::set<DateTime> hours;
    for (int i = 0; i < 50; ++i) hours.insert(GameTimeExtension::NextDayGameTimeDelay(10, 12));
    EXPECT_EQ(hours, (std::set{DateTime(2024, 2, 1, 10), DateTime(2024, 2, 1, 11)}));
    EXPECT_EQ(GameTimeExtension::CurrentLocalDayGameTimeDelay(3, 4), DateTime(2024, 2, 1, 3));
}

TEST_F(TimeTest, WritesCountdowns) {
    const struct {
        float seconds;
        int parts;
        bool hasWords;
        const char* text;
    } kCases[] = {
        {90061, 2, true, "1d 1h"},   {90061, 0, true, "1d 1h 1m 1s"}, {3725, 2, true, "1h 2m"},
        {3725, 3, true, "1h 2m 5s"}, {65, 2, true, "1m 5s"},          {59.7f, 2, true, "59s"},
        {0, 2, true, "0s"},          {3600, 2, true, "1h "},          {60, 2, true, "1m "},
        {86400, 1, true, "1d"},      {172800, 1, true, "2D"},         {3725, 0, false, "1:2:5"},
        {-5, 2, true, ""},           {-90000, 1, true, "-1D"},
    };
    TimeUtils::DaysLocalized = "D";
    for (const auto& [seconds, parts, hasWords, text] : kCases)
        EXPECT_EQ(TimeUtils::FormatTime(seconds, parts, hasWords), text) << seconds;
    TimeUtils::DaysLocalized = "d";

    EXPECT_EQ(TimeUtils::FormatTime(TimeSpan::FromWholeSeconds(3725), "{1}h {2:00}:{3:D2}"), "1h 02:05");
    constexpr TimeUtils::TimeType kMinutes[] = {TimeUtils::TimeType::MIN};
    const auto minutes = [&](int seconds, TimeUtils::RoundingMode mode) {
        return TimeUtils::GetLocalizedTimeWithTypes(TimeSpan::FromWholeSeconds(seconds), kMinutes, 0, true, mode);
    };
    EXPECT_EQ(minutes(61, TimeUtils::RoundingMode::CEIL), "2m");
    EXPECT_EQ(minutes(150, TimeUtils::RoundingMode::ROUND), "2m");  // halves go to the even neighbour
    EXPECT_EQ(minutes(119, TimeUtils::RoundingMode::FLOOR), "1m");
}
