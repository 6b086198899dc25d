#include "economy/currencies/CoinsData.h"
#include "economy/currencies/panels/CoinsPanel.h"
#include "economy/shop/screen/ShopScreen.h"
#include "tests/RunningGame.h"

namespace {
constexpr TransactionInfo kQuests{.location = TransactionLocation::Quests};
constexpr TransactionInfo kCheat{.location = TransactionLocation::Cheat};  // nothing flies from there

struct CoinsTest : testing::Test {
    CoinsTest() {
        data.SetCoins(30);
        game.PassSeconds(0.5);
    }

    void Finish(int* calls) {
        panel.RefreshPendingTransactions([calls] { ++*calls; });
    }

    RunningGame game;
    CoinsData& data = game.Player().CoinsData();
    CoinsPanel& panel = *ShopScreen::Open({}, false)->Owner().GetComponentWithin<CoinsPanel>();
    int calls = 0;
};
}  // namespace

TEST_F(CoinsTest, TheCounterShowsWhatIsOwnedAndCountsThoseThatFlyAsTheyLand) {
    data.AddCoins(100, kQuests);
    game.PassSeconds(0.1);
    EXPECT_EQ(panel.ShownCoins(), 30);
    data.AddCoins(5, kCheat);
    data.SpendCoins(25, kCheat, "");
    game.PassSeconds(0.1);
    EXPECT_EQ(panel.ShownCoins(), 10);

    Finish(&calls);
    game.PassSeconds(0.9);
    EXPECT_GT(panel.ShownCoins(), 10);
    EXPECT_LT(panel.ShownCoins(), 110);
    game.PassSeconds(1);
    EXPECT_EQ(panel.ShownCoins(), 110);
    EXPECT_EQ(calls, 1);

    data.AddCoins(40, kQuests);  // nobody asks for their flight
    game.PassSeconds(3);
    EXPECT_EQ(panel.ShownCoins(), 150);
}

TEST_F(CoinsTest, WhoeverWaitsForAFlightHearsItsEndOnce) {
    int others = 0;
    data.AddCoins(90, kQuests);
    Finish(&calls);
    panel.SpawnEarnedCoins(5, Vec2(10, 10), [&others] { ++others; });
    game.PassSeconds(0.3);
    panel.SetActualStateImmediately();
    EXPECT_EQ(std::pair(calls, others), std::pair(1, 1));
    EXPECT_EQ(panel.ShownCoins(), 120);
    panel.RefreshPendingTransactions([&others] { ++others; });  // there is nothing left
    EXPECT_EQ(others, 2);

    data.AddCoins(10, kQuests);
    Finish(&calls);
    panel.Owner().Destroy();
    game.PassSeconds(2);
    EXPECT_EQ(calls, 2);
}

TEST_F(CoinsTest, SumUpByPlaceUntilTheyAreShown) {
    CoinTransactions& pending = panel.CoinTransactions();
    data.AddCoins(30, kQuests);
    data.AddCoins(20, kQuests);
    data.SpendCoins(10, kQuests, "");
    data.AddCoins(7, kCheat);
    ASSERT_EQ(pending.PendingTransactions().size(), 1u);
    EXPECT_EQ(pending.PendingTransactions()[0].coinsAmount, 40);
    EXPECT_EQ(std::tuple(data.Coins(), data.MaxCoins(), data.SpentCoins()), std::tuple(77, 80, 10));
}
