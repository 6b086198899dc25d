#include "core/time/GameTimeExtension.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/CoinsData.h"
#include "economy/shop/chests/ShopChestFeature.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/ui/Interface.h"
#include "game/features/FeaturesSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/RunningGame.h"
#include "ui/screens/UiSystem.h"

namespace {
ShopChestFeature& Chests() { return *ServiceLocator::GetService<FeaturesSystem>()->GetFeature<ShopChestFeature>(); }

void Click(RunningGame& game, const char* button) {
    game.PassSeconds(0.7);
    EXPECT_EQ(Interface::Click(button), "");
    game.PassSeconds(0.7);
}

void ShowChests(RunningGame& game) {
    game.Player().PlayerProgressionData().SetCurrentLevel(8);
    ShopScreen::Open({.location = TransactionLocation::Store}, false);
    Click(game, "Open");
}

void OpenFreeOne(RunningGame& game) {
    Click(game, "Watch");
    game.PassUntil([] { return UiSystem::GetStackedUiScreen<ChestOpenScreen>(); });
    game.PassSeconds(2);
    UiSystem::CloseScreen<ChestOpenScreen>();
    game.PassSeconds(1);
    EXPECT_FALSE(Chests().IsChestReady());
}
}  // namespace

TEST(ShopChestTest, AFreeOneComesAFewTimesADay) {
    constexpr double kNoon = 1700049600, kHour = 3600;
    RunningGame game({}, kNoon);
    ShowChests(game);
    ASSERT_TRUE(Chests().IsChestReady());
    for (int opened = 1; opened <= 2; ++opened) {
        OpenFreeOne(game);
        game.SkipSeconds(4 * kHour - 60);
        EXPECT_FALSE(Chests().IsChestReady());
        game.SkipSeconds(60);
        EXPECT_TRUE(Chests().IsChestReady());
    }
    EXPECT_EQ(Chests().Data().GetAmountOpenedFreeChestPerDay(), 2);
    OpenFreeOne(game);  // the day's last one, at eight in the evening
    EXPECT_EQ(Chests().Data().GetAmountOpenedFreeChestPerDay(), 0);
    EXPECT_NEAR(double(Chests().Data().GetNextTimeAvailabilityTimeStamp()), kNoon + 12 * kHour, 1);
}

TEST(ShopChestTest, WhoLeavesTheLastOneHasAllOfTheNextDays) {
    constexpr double kNoon = 1700049600, kHour = 3600;
    RunningGame game({}, kNoon);
    ShowChests(game);
    OpenFreeOne(game);
    game.SkipSeconds(4 * kHour);
    OpenFreeOne(game);
    game.SkipSeconds(16 * kHour);  // eight in the morning
    OpenFreeOne(game);
    game.SkipSeconds(4 * kHour);
    EXPECT_TRUE(Chests().IsChestReady());
}

TEST(ShopChestTest, AClockThatWasAheadKeepsNobodyWaiting) {
    constexpr double kNoon = 1700049600, kDay = 86400;
    RunningGame game({}, kNoon);
    game.Player().PlayerProgressionData().SetCurrentLevel(8);
    Chests().Data().SetNextTimeAvailabilityTimeStamp(std::int64_t(kNoon + 365 * kDay));
    EXPECT_FALSE(Chests().IsChestReady());
    game.SkipSeconds(kDay / 2);
    EXPECT_TRUE(Chests().IsChestReady());
}

TEST(ShopChestTest, WhatAVideoDoublesIsDoubledAlsoIfTheGameEnds) {
    const TemporaryFolder folder;
    {
        RunningGame game(folder.path);
        ShowChests(game);
        const int coins = game.Player().CoinsData().Coins();
        Click(game, "Watch");  // the first free chest holds 150 coins
        game.PassSeconds(2);
        Click(game, "Open");
        game.PassSeconds(5);
        Click(game, "Double");
        EXPECT_EQ(game.Player().CoinsData().Coins(), coins);
        game.PassSeconds(6);
    }
    RunningGame game(folder.path);
    EXPECT_EQ(game.Player().CoinsData().Coins(), 1000 + 2 * 150);
}
