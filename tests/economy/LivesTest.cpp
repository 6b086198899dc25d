#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "economy/currencies/LivesDefinition.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/currencies/TransactionInfo.h"
#include "tests/RunningGame.h"

namespace {
struct LivesTest : testing::Test {
    static std::int64_t Now() { return GameTime::CurrentGameTimeTimestamp(); }

    RunningGame game;
    LivesSystem& lives = *ServiceLocator::GetService<LivesSystem>();
    LivesProgressionData& data = game.Player().LivesData();
};
}  // namespace

TEST_F(LivesTest, ComeBackWithTimeUpToTheMostAndKeepTheRestOfTheInterval) {
    data.SetLives(2, Now());
    data.SetCurrentPlayingLive(1);
    EXPECT_EQ(lives.SecondsUntilFull(), 600 * 2);
    game.SkipSeconds(650);
    EXPECT_EQ(lives.UsableLives(), 3);
    EXPECT_NEAR(lives.GetTimeForNextLive(), 550, 1);
    lives.ResetPlayingLive();
    EXPECT_EQ(lives.Lives(), 3);

    game.SkipSeconds(1e8);
    EXPECT_EQ(lives.Lives(), 5);
    EXPECT_TRUE(lives.HasMaxLives());

    data.SetLives(0, Now() + 1000000);  // the clock was turned back
    game.PassSeconds(0.1);
    game.SkipSeconds(601);
    EXPECT_EQ(lives.Lives(), 1);
}

TEST_F(LivesTest, TheOneAtStakeIsGivenBackByAWinAlone) {
    data.SetLives(5, 0);
    lives.SpendLive();
    EXPECT_EQ(lives.UsableLives(), 4);
    EXPECT_EQ(lives.Lives(), 5);
    game.SkipSeconds(1200);
    EXPECT_EQ(lives.UsableLives(), 4) << "with the one at stake there are enough";
    lives.RefillLives();
    EXPECT_EQ(lives.UsableLives(), 4);
    lives.RestoreLive();
    EXPECT_EQ(lives.UsableLives(), 5);

    lives.SpendLive();
    lives.ResetPlayingLive();
    EXPECT_EQ(lives.Lives(), 4);
}

TEST_F(LivesTest, InfiniteOnesAddUpAndCostNothingUntilTheyEnd) {
    data.SetLives(0, Now());
    lives.SetInfiniteLives(100);
    lives.SetInfiniteLives(200);
    EXPECT_EQ(lives.GetInfiniteLivesDurationSeconds(), 300);
    lives.SpendLive();
    EXPECT_FALSE(lives.IsLiveAtStake());
    EXPECT_TRUE(lives.HasLives());
    game.SkipSeconds(301);
    EXPECT_FALSE(lives.HasLives());
}

TEST_F(LivesTest, WhatIsEndlessForAnHourLastsAnHourWhateverTheClockSays) {
    constexpr int kYear = 365 * 86400, kHour = 3600;
    auto& powerUps = game.Player().PreLevelBoostersInventory();
    const auto left = [&] {
        return std::pair(lives.GetInfiniteLivesDurationSeconds(),
                         int(powerUps.GetInfinitePreBoosterDurationSeconds(PreLevelBoosterType::Star)));
    };
    const auto giveAnHour = [&] {
        lives.SetInfiniteLives(kHour);
        powerUps.AddPreLevelBooster(PreLevelBoosterType::Star, kHour, true, {});
    };
    game.SkipSeconds(kYear);
    giveAnHour();
    game.SkipSeconds(-kYear);
    EXPECT_EQ(left(), std::pair(kHour, kHour));
    game.SkipSeconds(kHour - 10);
    EXPECT_EQ(left(), std::pair(10, 10));
    game.SkipSeconds(10);
    EXPECT_EQ(left(), std::pair(0, 0));

    giveAnHour();
    game.SkipSeconds(-kYear);  // an empty battery
    EXPECT_EQ(left(), std::pair(kHour, kHour));
    game.SkipSeconds(kYear + 600);
    for (const int seconds : {left().first, left().second}) EXPECT_NEAR(seconds, kHour - 600, 1);
}

TEST(LivesAfterABreakTest, CameBackWhileTheGameWasClosed) {
    const TemporaryFolder folder;
    constexpr double kStart = 1700000000, kBreak = 1500;
    {
        RunningGame evening(folder.path, kStart);
        evening.Player().LivesData().SetLives(1, GameTime::CurrentGameTimeTimestamp());
        evening.Quit();
    }
    const RunningGame morning(folder.path, kStart + kBreak);
    const auto& lives = *ServiceLocator::GetService<LivesSystem>();
    EXPECT_EQ(lives.Lives(), 3);
    EXPECT_NEAR(double(lives.GetTimeForNextLive()), 300, 10);
}
