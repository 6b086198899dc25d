#include "core/remote_config/records/Rewards.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/chests/ChestSettings.h"
#include "economy/chests/MetaSystem.h"
#include "economy/currencies/CoinsData.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "engine/ui/Interface.h"
#include "services/ads/AdTypes.h"
#include "tests/RunningGame.h"
#include "ui/screens/UiSystem.h"

using namespace Tamber::Data::Remote::Config::Model;
using enum ERewardType;
using Rewards = std::vector<RewardDefinition>;

namespace {
// The rows of one kind of chest, as its sheets would have them.
class ChestSheet {
public:
    ChestSheet(int coinsMultipleValue, std::vector<Vec2Int> budgets, const std::vector<std::string>& weights) {
        Set("coinsMultipleValue", _chest, coinsMultipleValue);
        std::vector<const RCM_RewardAmountPerChest*> amounts;
        for (const Vec2Int& budget : budgets)
            amounts.push_back(
                Add<RCM_RewardAmountPerChest>(fmt::format(R"("minReward": {}, "maxReward": {})", budget.x, budget.y)));
        Set("rewardAmountPerChest", _chest, amounts);
        std::vector<const RCM_RewardWeight*> rows;
        for (const std::string& weight : weights) rows.push_back(Add<RCM_RewardWeight>(weight));
        Set("chestRewards", _chest, rows);
    }
    void AddFixed(std::string_view type, int amount) {
        const auto* reward = Add<RCM_Reward>(fmt::format(R"("type": "{}", "amount": {})", type, amount));
        auto* chest = Add<RCM_PredefinedChests>("");
        Set("predefinedChest", *chest, std::vector{reward});
        _fixed.push_back(chest);
        Set("predefinedRewards", _chest, _fixed);
    }

    Rewards Roll(int number, int level = 1) const { return ChestSettings(_chest).GetRandomRewards(number, level); }

private:
    template <class Value>
    struct Setter {
        std::string_view name;
        const Value& value;
        template <class Member>
        void operator()(std::string_view member, Member& field) {
            if constexpr (std::is_same_v<Member, Value>)
                if (member == name) field = value;
        }
    };
    template <class Row, class Value>
    static void Set(std::string_view name, Row& row, const Value& value) {
        Setter<Value> setter{name, value};
        FieldAccess::Each(row, setter);
    }
    template <class Row>
    Row* Add(const std::string& members) {
        const auto row = std::make_shared<Row>();
        if constexpr (!std::is_same_v<Row, RCM_PredefinedChests>)
            EXPECT_TRUE(ReadFields(*row, *ParseJson("{" + members + "}")));
        _rows.push_back(row);
        return row.get();
    }

    RCM_ChestReward _chest;
    std::vector<const RCM_PredefinedChests*> _fixed;
    std::vector<std::shared_ptr<void>> _rows;
};

const std::string kHammer = R"("type": "Hammer", "count": 1, "weight": 1, "costPerUnit": 30)";
std::string CoinsOfLevel(int level) {
    return fmt::format(R"("type": "Coins", "minLevel": {}, "count": 20, "weight": 1, "costPerUnit": 20)", level);
}
}  // namespace

TEST(ChestTest, HoldsWhatItsBudgetPaysAndTheRestInCoins) {
    const struct {
        const char* what;
        int step, budget;
        std::vector<std::string> weights;
        Rewards expected;
    } cases[] = {
        {"exactly full", 50, 100, {CoinsOfLevel(1)}, {{Coins, 100}}},
        {"no coins for the rest", 0, 95, {kHammer}, {{BoosterHammer, 3}}},
        {"coins above the player's level", 4, 95, {kHammer, CoinsOfLevel(99)}, {{BoosterHammer, 3}, {Coins, 4}}},
        {"a rest too small for a step", 10, 95, {kHammer, CoinsOfLevel(99)}, {{BoosterHammer, 3}}},
        {"half a step goes down", 50, 75, {CoinsOfLevel(1)}, {{Coins, 50}}},
        {"more goes up", 50, 76, {CoinsOfLevel(1)}, {{Coins, 100}}},
        {"seconds",
         0,
         80,
         {R"("type": "InfiniteLives", "count": 1, "weight": 1, "costPerUnit": 40, "timeInSeconds": 600)"},
         {{InfiniteLives, 1200}}},
    };
    for (const auto& [what, step, budget, weights, expected] : cases)
        EXPECT_EQ(ChestSheet(step, {{budget, budget + 1}}, weights).Roll(0), expected) << what;
}

TEST(ChestTest, TheFirstOnesAreFixedAndABadSheetEndsToo) {
    ChestSheet sheet(0, {{20, 21}, {40, 41}}, {CoinsOfLevel(1)});
    sheet.AddFixed("Wand", 2);
    EXPECT_EQ(sheet.Roll(0), (Rewards{{BoosterMagicWand, 2}}));
    EXPECT_EQ(sheet.Roll(1), (Rewards{{Coins, 20}}));
    EXPECT_EQ(sheet.Roll(9), (Rewards{{Coins, 40}}));

    const ExpectedProblems problems;
    const std::string free = R"("type": "Hammer", "count": 1, "weight": 1, "costPerUnit": 0)";
    const std::string never = R"("type": "Coins", "count": 1, "weight": 0, "costPerUnit": 5)";
    EXPECT_TRUE(ChestSheet(0, {{50, 51}}, {free}).Roll(0).empty());
    EXPECT_EQ(ChestSheet(0, {{50, 51}}, {free, never}).Roll(0).size(), 2u);
    EXPECT_EQ(problems.lines.size(), 2u);
    EXPECT_TRUE(ChestSheet(0, {}, {CoinsOfLevel(1)}).Roll(0).empty());
}

namespace {
struct ChestScreenTest : testing::Test {
    ChestOpenScreen* Open(const Rewards& rewards) {
        return ChestUtils::OpenChest(
            ChestType::Premium, rewards, [this] { ++closed; }, [this](int times) { factor = times; }, 0.9f);
    }
    // A child's fingers, all over the screen.
    void TapEverywhereFor(double seconds) {
        for (const double end = Clock::UnscaledNow() + seconds; Clock::UnscaledNow() < end;) {
            Input::Press(0, Vec2(Random::Value(), Random::Value()) * Input::ScreenSize());
            game.PassSeconds(0.02);
            Input::Release(0);
            game.PassSeconds(0.02);
        }
    }

    RunningGame game;
    int closed = 0, factor = 1;
};
}  // namespace

TEST_F(ChestScreenTest, TellsOnceThatItIsClosedWhateverIsTapped) {
    ASSERT_TRUE(Open({{Coins, 150}, {BoosterHammer, 2}}));
    TapEverywhereFor(15);
    game.PassUntil([this] {
        Interface::Click("Claim");
        return closed > 0;
    });
    EXPECT_EQ(UiSystem::GetStackedUiScreen<ChestOpenScreen>(), nullptr);
    TapEverywhereFor(1);
    EXPECT_EQ(closed, 1);
}

TEST_F(ChestScreenTest, TellsItAsWellWhenOthersTakeItAway) {
    ASSERT_TRUE(Open({{Coins, 150}}));
    game.PassSeconds(0.5);
    ASSERT_TRUE(Open({{Coins, 50}}));  // another one in its place
    game.PassSeconds(2);
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(Interface::Click("Open"), "");
    game.PassSeconds(0.5);
    UiSystem::RemoveAllScreens();
    game.PassSeconds(5);
    EXPECT_EQ(closed, 2);
}

TEST_F(ChestScreenTest, OneThatOpensByAVideoMayStayClosed) {
    int watched = 0, leftClosed = 0;
    const auto open = [&] {
        Open({{Coins, 150}})
            ->SetupOpenByRV(
                RvType::BalloonChest, [&watched] { ++watched; }, [&leftClosed] { ++leftClosed; });
        game.PassSeconds(1.5);
    };
    open();
    EXPECT_EQ(Interface::Click("CloseButton"), "");
    game.PassSeconds(1);
    EXPECT_EQ(std::tuple(watched, leftClosed, closed), std::tuple(0, 1, 0));

    open();
    EXPECT_EQ(Interface::Click("OpenByVideo"), "");
    game.PassUntil([this] {
        Interface::Click("Claim");
        return closed > 0;
    });
    EXPECT_EQ(std::tuple(watched, leftClosed, closed), std::tuple(1, 1, 1));
}

TEST_F(ChestScreenTest, AStarChestPaysTwiceItsCoinsAfterAVideo) {
    auto& owner = *ServiceLocator::GetService<MetaSystem>();
    owner.SetStarChest({{Coins, 150}, {BoosterHammer, 2}});
    owner.OnRvMultiplierClicked();
    owner.OnCloseChestScreen();
    owner.OnCloseChestScreen();
    EXPECT_EQ(game.Player().CoinsData().Coins(), 0);
    game.PassSeconds(0.1);
    EXPECT_EQ(game.Player().CoinsData().Coins(), 300);
}
