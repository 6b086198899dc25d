#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/remote_config/records/SeasonPass.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/rewards/RewardsSystem.h"
#include "features/season/piggy_bank/PiggyBankData.h"
#include "tests/RunningGame.h"

using enum ERewardType;

TEST(RewardsTest, EachKindReachesItsOwner) {
    RunningGame game;
    PlayerData& player = game.Player();
    auto& rewards = *ServiceLocator::GetService<RewardsSystem>();
    player.PiggyBankData().SetCoins(70);
    const auto& boosters = player.PreLevelBoostersInventory();
    const int fireworks = boosters.GetBoosterAmountOfType(PreLevelBoosterType::Firework);

    rewards.AddRewards({{Coins, 100},
                        {SomeCoins, 5},
                        {PiggyBank, 0},
                        {InfiniteLives, 60},
                        {BoosterVerticalLineBlast, 2},
                        {PreLevelBoosterFirework, 3},
                        {InfinitePreLevelBoosterStar, 50},
                        {StarLevel, 9}},
                       {.location = TransactionLocation::Quests});
    EXPECT_EQ(player.CoinsData().Coins(), 175);
    EXPECT_TRUE(ServiceLocator::GetService<LivesSystem>()->HasInfiniteLives());
    EXPECT_EQ(player.BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::VERTICAL_LINE_BLAST), 2);
    EXPECT_EQ(boosters.GetBoosterAmountOfType(PreLevelBoosterType::Firework), fireworks + 3);
    EXPECT_EQ(boosters.GetInfinitePreBoosterDurationSeconds(PreLevelBoosterType::Star), 50);
    game.SkipSeconds(51);
    EXPECT_FALSE(boosters.GetPreLevelBoosterByType(PreLevelBoosterType::Star)->IsInfinite());
}

TEST(RewardsTest, NewTimeIsWholeAlsoIfTheOldIsLongOver) {
    RunningGame game;
    const std::int64_t longAgo = GameTime::CurrentGameTimeTimestamp() - 1000;
    auto& boosters = game.Player().PreLevelBoostersInventory();
    game.Player().LivesData().EnableInfiniteLives(10, longAgo);
    boosters.GetBoosterData(PreLevelBoosterType::Star).EnableInfinitePreBooster(10, longAgo);
    ServiceLocator::GetService<RewardsSystem>()->AddRewards({{InfiniteLives, 60}, {InfinitePreLevelBoosterStar, 50}},
                                                            {.location = TransactionLocation::Store});
    EXPECT_EQ(ServiceLocator::GetService<LivesSystem>()->GetInfiniteLivesDurationSeconds(), 60);
    EXPECT_EQ(boosters.GetInfinitePreBoosterDurationSeconds(PreLevelBoosterType::Star), 50);
}

TEST(RewardsTest, SayHowMuchAndSurviveTheirFile) {
    const std::tuple<ERewardType, int, const char*> amounts[] = {
        {Coins, 999, "999"}, {Coins, 1234567, "1.234.567"}, {BoosterHammer, 3, "x3"}, {InfiniteLives, 3600, "1h "}};
    for (const auto& [type, amount, text] : amounts) EXPECT_EQ(RewardDefinition::GetStringAmount({type, amount}), text);

    RewardDefinition read, building(SpecialBuilding, 1);
    ASSERT_TRUE(Codec<RewardDefinition>::Read(read, *ParseJson(R"({"type":1,"AMOUNT":50})"), {}));
    EXPECT_EQ(read, RewardDefinition(Coins, 50));
    building.SpecialId = "204";
    building.RangeAmount = {1, 4};
    ASSERT_TRUE(Codec<RewardDefinition>::Read(read, Codec<RewardDefinition>::Write(building, {}), {}));
    EXPECT_EQ(read, building);
    EXPECT_FALSE(Codec<RewardDefinition>::Read(read, json::value("coins"), {}));
}

TEST(RewardsTest, OfTheSeasonAreDrawnFromTheirRange) {
    using Row = RewardDefinition::RCM_SeasonPassReward;
    const std::tuple<const char*, int, int, int> ranges[] = {
        {R"({"type":"Coins","amount":7,"rangeMin":100,"rangeMax":200})", 100, 200, 25},
        {R"({"type":"Coins","amount":7,"rangeMin":10,"rangeMax":20})", 10, 19, 1},
        {R"({"type":"Coins","amount":7,"rangeMin":10,"rangeMax":10})", 7, 7, 1}};
    for (const auto& [text, least, most, step] : ranges) {
        Row row;
        ASSERT_TRUE(ReadFields(row, *ParseJson(text)));
        for (int i = 0; i < 50; ++i) {
            const int amount = RewardDefinition(row).Amount;
            EXPECT_TRUE(amount >= least && amount <= most && amount % step == 0) << amount << " of " << text;
        }
    }
}
