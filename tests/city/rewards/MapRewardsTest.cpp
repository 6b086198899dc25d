#include "city/rewards/MapRewards.h"

#include "city/rewards/MapRewardDef.h"
#include "engine/assets/Template.h"
#include "tests/city/SettledCity.h"

namespace {
struct MapRewardsTest : testing::Test {
    // A reward of that size; the city reaches it by touching it, or by building on it.
    const MapReward& Reward(int size, bool isBuiltOn = false) {
        SceneObject& object = SceneObject::CreateAsleep("reward");
        auto& reward = object.AddComponent<MapReward>();
        ReadFields(reward, {{"_size", {size, 0, size}}, {"_unlockWhenBuildingIsOnSamePlace", isBuiltOn}});
        return reward;
    }
    MapRewards& Rewards() { return city.Controller().MapsRewards(); }

    SettledCity city{[](CityState&, RescueStickMenData& rescue) {
        rescue.SetCollected(true);
        for (int i = 0; i < 3; ++i) rescue.SetExpireTime(2'000'000'000);  // nothing else to be found
    }};
};
}  // namespace

// The town hall stands on cells 8 to 11.
TEST_F(MapRewardsTest, ARewardLiesWhereItsRuleLeads) {
    const Vec3Int size(1, 0, 1);
    const auto at = [&](int distance, const Vec3Int& direction) {
        return MapRewardDefPositionRule(distance, direction).GetPosition(city.Board(), size);
    };
    EXPECT_GT(at(3, {1, 0, 0}).x, 12);
    EXPECT_LT(at(3, {0, 0, -1}).z, 7);
    EXPECT_LT(at(3, {-1, 0, 1}).x, 8);  // diagonals have no way to go further, and end all the same
    EXPECT_EQ(at(40, {1, 0, 0}), Vec3Int(0));

    const Vec3Int first = at(3, {1, 0, 0});
    city.Build(first);
    EXPECT_NE(at(3, {1, 0, 0}), first);
}

TEST_F(MapRewardsTest, ThereIsNoRewardWhereABuildingStandsOrBeyondTheBoard) {
    EXPECT_EQ(Rewards().AddReward(MapRewardDef(Reward(2)), {7, 0, 7}), nullptr);
    EXPECT_EQ(Rewards().AddReward(MapRewardDef(Reward(2)), {19, 0, 3}), nullptr);
    EXPECT_EQ(Rewards().AddReward(MapRewardDef(Reward(1)), {-1, 0, 3}), nullptr);
    EXPECT_NE(Rewards().AddReward(MapRewardDef(Reward(2)), {18, 0, 18}), nullptr);
}

TEST_F(MapRewardsTest, ItIsReachedWhenTheCityTouchesItOrStandsOnIt) {
    MapReward& touched = *Rewards().AddReward(MapRewardDef(Reward(2)), {15, 0, 9});
    MapReward& builtOn = *Rewards().AddReward(MapRewardDef(Reward(2, /*isBuiltOn=*/true)), {18, 0, 18});
    EXPECT_FALSE(Rewards().IsCollected(touched));
    EXPECT_FALSE(Rewards().IsCollected(builtOn));

    city.Build({13, 0, 9});
    EXPECT_TRUE(Rewards().IsCollected(touched));
    city.Build({17, 0, 18});
    EXPECT_FALSE(Rewards().IsCollected(builtOn));
    city.Build({18, 0, 18});
    EXPECT_TRUE(Rewards().IsCollected(builtOn));
}

TEST_F(MapRewardsTest, ReachedOnesAreHandedOverOneAfterTheOther) {
    std::vector<std::string> course;
    std::vector<std::function<void()>> finish;
    for (const int z : {8, 10})
        Rewards().AddReward(MapRewardDef(Reward(1)), {14, 0, z})->Init([&, z](MapReward&, std::function<void()> done) {
            course.push_back(fmt::format("reached {}", z));
            finish.push_back(std::move(done));
        });
    city.Build({13, 0, 9});
    const Routine handOver = city.HandOver();
    city.Pass(1);
    EXPECT_EQ(course, std::vector<std::string>{"reached 8"});
    finish[0]();
    city.Pass(0.1);
    ASSERT_EQ(course.size(), 2u);
    EXPECT_TRUE(handOver.IsRunning());
    finish[1]();
    city.Pass(0.1);
    EXPECT_FALSE(handOver.IsRunning());

    city.HandOver();
    EXPECT_EQ(course.size(), 2u);
}
