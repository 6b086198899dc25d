#include "city/people/Character.h"
#include "city/people/CharactersController.h"
#include "core/messages/GlobalGameMessages.h"
#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/CoinsData.h"
#include "engine/streams/Broker.h"
#include "tests/city/SettledCity.h"
#include "ui/screens/UiSystem.h"

namespace {
constexpr int kStranded = 8;

// Next to the people in need, on the side of the town hall.
void ReachThem(SettledCity& city) {
    const Vec3Int place = SettledCity::Rescue().Data().StickMenPosition();
    city.Build({place.x, 0, place.z + 3});
}

void Rescued(CityState&, RescueStickMenData& rescue) { rescue.SetCollected(true); }
}  // namespace

TEST(RescueTest, ThePlaceStaysWhereItWasUntilTheCityReachesIt) {
    SettledCity city;
    RescueStickMenData& data = SettledCity::Rescue().Data();
    ASSERT_TRUE(data.HasStickMenPosition());
    const Vec3Int place = data.StickMenPosition();
    EXPECT_TRUE(city.Board().GetPlace(place)->MapReward());
    EXPECT_EQ(city.Controller().CharactersController().WalkingCharactersCount(), kStranded);
    city.HandOver();
    city.Pass(1);
    EXPECT_FALSE(data.Collected());

    city.Game().Quit();
    city.Visit();
    EXPECT_EQ(SettledCity::Rescue().Data().StickMenPosition(), place);
    EXPECT_TRUE(city.Board().GetPlace(place)->MapReward());
}

// They cheer together. They count from the moment of their rescue, and only once, however soon the game is killed.
TEST(RescueTest, TheRescuedBecomeCitizensOnce) {
    SettledCity city;
    ReachThem(city);
    const Routine handOver = city.HandOver();
    city.Pass(0.1);
    EXPECT_EQ(city.Controller().State().People(), kStranded);
    EXPECT_TRUE(handOver.IsRunning());
    EXPECT_GT(std::ranges::count_if(World::FindAll<Character>(), &Character::ShowEmoji), 1);

    city.Visit();
    EXPECT_EQ(city.Controller().State().People(), kStranded);
    EXPECT_TRUE(SettledCity::Rescue().IsRescueCollected());
    city.HandOver();
    city.Pass(1);
    EXPECT_EQ(city.Controller().State().People(), kStranded);
}

// The game ended between the building and their rescue.
TEST(RescueTest, WhoWasBuiltOverIsACitizenAtTheNextVisit) {
    SettledCity city([](CityState& state, RescueStickMenData& rescue) {
        rescue.SetStickMenPosition({3, 0, 3});
        state.AddBuildingDebug(SettledCity::House().ID(), 3, 3);
    });
    for (int visit = 0; visit < 2; ++visit) {
        EXPECT_TRUE(SettledCity::Rescue().IsRescueCollected());
        EXPECT_EQ(SettledCity::Rescue().Data().PointOfInterestData().size(), 3u);
        EXPECT_EQ(city.Controller().State().People(), kStranded);
        EXPECT_EQ(city.Controller().CharactersController().TownhallCharactersCount(), kStranded);
        city.Visit();
    }
}

TEST(RescueTest, FindsComeBackAndAreGivenOnce) {
    SettledCity city(Rescued);
    RescueStickMenData* data = &SettledCity::Rescue().Data();
    ASSERT_EQ(data->PointOfInterestData().size(), 3u);
    EXPECT_EQ(data->TimerIndex(), 0);
    const PointOfInterestData coins = data->PointOfInterestData().front();
    ASSERT_EQ(coins._rewards.front().Type, ERewardType::Coins);

    city.Game().Quit();
    city.Visit();
    data = &SettledCity::Rescue().Data();
    ASSERT_EQ(data->PointOfInterestData().size(), 3u);
    const int before = city.Game().Player().CoinsData().Coins();
    int claimed = 0;
    const auto listening =
        Broker::On<GlobalGameMessages::PointOfInterestClaimedMessage>().Subscribe([&] { ++claimed; });
    city.Build({coins._position.x - 1, 0, coins._position.z});
    city.HandOver();
    city.Pass(0.1);
    EXPECT_EQ(claimed, 1);
    EXPECT_EQ(city.Game().Player().CoinsData().Coins(), before + coins._rewards.front().Amount);

    // Killed before he has seen it.
    ServiceLocator::GetService<PersistenceDataSystem>()->SaveToFiles();
    city.Visit();
    city.HandOver();
    city.Pass(10);
    EXPECT_EQ(city.Game().Player().CoinsData().Coins(), before + coins._rewards.front().Amount);
}

// The game ended between the building and the hand-over of what lay under it.
TEST(RescueTest, WhatWasBuiltOnIsGivenAtTheNextVisit) {
    int coins = 0;
    SettledCity city([&](CityState& state, RescueStickMenData& rescue) {
        coins = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->CoinsData().Coins();
        rescue.SetCollected(true);
        rescue.AddPointOfInterest({{ERewardType::Coins, 70}}, "", {3, 0, 3});
        state.AddBuildingDebug(SettledCity::House().ID(), 3, 3);
    });
    for (int visit = 0; visit < 2; ++visit) {
        city.Pass(10);
        EXPECT_EQ(city.Game().Player().CoinsData().Coins(), coins + 70);
        EXPECT_EQ(SettledCity::Rescue().Data().Find(0), nullptr);
        city.Game().Quit();
        city.Visit();
    }
}

// The phone's clock was a year ahead when the last finds were taken, and is right again.
TEST(RescueTest, AClockThatWasAheadLetsNobodyWaitForFinds) {
    SettledCity city([](CityState&, RescueStickMenData& rescue) {
        rescue.SetCollected(true);
        for (int i = 0; i < 3; ++i) rescue.SetExpireTime(GameTime::CurrentGameTimeTimestamp() + 365 * 86400);
    });
    const RescueStickMenData& data = SettledCity::Rescue().Data();
    EXPECT_TRUE(data.PointOfInterestData().empty());
    city.Game().SkipSeconds(86400);
    EXPECT_TRUE(data.Expired());
}
