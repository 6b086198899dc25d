#include "core/remote_config/RemoteSettingsSystem.h"
#include "economy/currencies/CoinsData.h"
#include "engine/ui/Interface.h"
#include "features/season/daily_bonus/DailyBonusFeature.h"
#include "features/season/daily_bonus/DailyBonusScreen.h"
#include "game/boot/GameLoadingSystem.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr double kHour = 3600, kNoon = 1700049600;

DailyBonusFeature& Bonus() { return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<DailyBonusFeature>(); }
bool IsReady() { return Bonus().IsAvailable().Get(); }

struct DailyBonusTest : testing::Test {
    DailyBonusTest() { game.Player().PlayerProgressionData().SetCurrentLevel(8); }
    ~DailyBonusTest() override { Clock::FixLocalOffset(0); }

    void Open() {
        Bonus().OpenDailyBonus();
        game.PassUntil([] { return Interface::Click("DailyBonusCard").empty(); });
        game.PassSeconds(1.5);
    }
    void Close() {
        game.PassUntil([] { return Interface::Click("CloseButton").empty(); });
        game.PassUntil([] { return !UiSystem::GetStackedUiScreen<DailyBonusScreen>(); });
    }
    void Collect() {
        Open();
        EXPECT_EQ(Interface::Click("Claim"), "");
        Close();
    }
    void Skip(double seconds) {
        game.SkipSeconds(seconds);
        game.PassSeconds(1.1);
    }

    RunningGame game{{}, kNoon};
};
}  // namespace

TEST_F(DailyBonusTest, FollowsTheListOfItsRound) {
    DailyBonusSettings settings;
    settings.Init(*ServiceLocator::GetService<RemoteSettingsSystem>());
    using enum ERewardType;
    const struct {
        int day, list;
        RewardDefinition first;
    } cases[] = {{1, 2, {Coins, 100}},  {7, 1, {Coins, 500}},  {8, 1, {Coins, 125}},   {8, 2, {InfiniteLives, 900}},
                 {14, 2, {Coins, 600}}, {15, 0, {Coins, 100}}, {9998, 2, {Coins, 150}}};
    for (const auto& [day, list, first] : cases)
        EXPECT_EQ(settings.GetDailyReward(day, list).rewardsDefinitions.front(), first) << day;
}

TEST_F(DailyBonusTest, ComesWithEachNewDayWhateverTheClocksDo) {
    Clock::FixLocalOffset(int(2 * kHour));
    EXPECT_TRUE(IsReady());
    Collect();
    EXPECT_FALSE(IsReady());
    Skip(11 * kHour);
    EXPECT_FALSE(IsReady());
    Clock::FixLocalOffset(int(-8 * kHour));  // a journey to the west
    Skip(kHour);
    EXPECT_TRUE(IsReady());

    Collect();
    Bonus().Data().SetNextTimeAvailabilityTimeStamp(std::int64_t(kNoon + 9000 * kHour));  // the clock was ahead
    Skip(22 * kHour);
    EXPECT_FALSE(IsReady());
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame();  // with a new configuration
    game.PassSeconds(3);
    EXPECT_FALSE(IsReady());
    Skip(2 * kHour);
    EXPECT_TRUE(IsReady());

    Skip(72 * kHour);  // days that he misses
    EXPECT_EQ(Bonus().Data().CurrentLoginDay().Get(), 3);
}

TEST_F(DailyBonusTest, GivesTheChosenCardsAndOneMoreForAVideo) {
    Bonus().Data().SetDay(7);  // coins, endless lives, a magic wand
    const auto& collected = Bonus().Data().PreviousRewards();
    Open();
    EXPECT_TRUE(collected.empty()) << "one more is free";
    EXPECT_EQ(Interface::Click("DailyBonusCard"), "");
    game.PassSeconds(1.5);
    ASSERT_EQ(collected.size(), 1u);
    EXPECT_EQ(collected.back().rewardsDefinitions.size(), 2u);
    EXPECT_EQ(Interface::Click("Watch"), "");
    game.PassUntil([&] { return collected.back().rewardsDefinitions.size() == 3; });
    game.PassSeconds(2);
    EXPECT_EQ(game.Player().CoinsData().Coins(), 1500);
    EXPECT_EQ(Interface::Click("Claim"), "");
    Close();
    EXPECT_EQ(Bonus().Data().CurrentLoginDay().Get(), 8);
}

TEST_F(DailyBonusTest, RemembersTenDaysAndBeginsAnewAfterTheLast) {
    DailyBonusData data;
    for (int day = 1; day <= 11; ++day) data.AddDailyDay({{}, day});
    EXPECT_EQ(data.PreviousRewards().size(), 10u);
    EXPECT_EQ(data.PreviousRewards().front()._day, 2);
    data.SetDay(DailyBonusData::kMaxDay - 1);
    data.AddDailyDay({{}, DailyBonusData::kMaxDay - 1});
    EXPECT_EQ(data.CurrentLoginDay().Get(), 1);
    EXPECT_TRUE(data.PreviousRewards().empty());
}
