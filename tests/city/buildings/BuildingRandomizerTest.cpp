/*
 * Checks how the next buildings are drawn, remembered and rewarded. The randomizer works on the
 * city state it was given: an offer stays there, survives saving and loading, and is replaced only
 * after the state has been told that it was answered. The tests change the settings asset in place
 * to reach special cases, and the last one checks how reward texts from the configuration are
 * read.
 */
#include "city/buildings/choice/BuildingRandomizer.h"

#include "boosters/BoosterInventory.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/choice/BuildingSelectionFeature.h"
#include "city/settings/CityMetaSettings.h"
#include "city/state/CityState.h"
#include "tests/RunningGame.h"

namespace {
// A player whose next buildings are drawn.
struct BuildingRandomizerTest : testing::Test {
    void SetUp() override {
        settings.EnableSelection = settings.EnableBuildingRewards = true;
        settings.BuildingPlacementRewards().SetPlayer();
    }
    static std::vector<int> IdsOf(const BuildingRandomizer::Choices& choices) {
        std::vector<int> ids;
        for (const auto& choice : choices) ids.push_back(choice.Definition()->ID());
        return ids;
    }
    // Does to the state what an answered offer needs. Without the reset the same offer would come
    // back, and the raised count is what moves the premium rhythm on, since these tests mostly
    // place no buildings.
    void Answer() {
        state->ResetChoices();
        state->SetBuildingsBySelection(state->BuildingsBySelection() + 1);
    }

    RunningGame game;
    BuildingSettings& settings = *Assets::Get<BuildingSettings>("city/BuildingSettings");
    CityMetaSettings& meta = *Assets::Get<CityMetaSettings>("city/CityMetaSettings");
    std::unique_ptr<CityState> state = std::make_unique<CityState>();
    // Holds on to the objects above it, so it has to stay the last member.
    BuildingRandomizer randomizer{settings, meta, *state};
};
}  // namespace

TEST_F(BuildingRandomizerTest, AnOfferStaysTheSameUntilItIsAnsweredAlsoAfterAKill) {
    for (int i = 0; i < 40; ++i) {
        const auto offer = randomizer.GetCurrentChoices();
        state->Save(false);
        const auto next = CityState::Load();
        // A second randomizer on the loaded copy knows nothing but what was saved. If an offer
        // weren't part of the save, a player could restart until he liked the draw.
        const auto again = BuildingRandomizer(settings, meta, *next).GetCurrentChoices();
        ASSERT_EQ(IdsOf(again), IdsOf(offer));
        // Asking for a certain building doesn't push aside an offer that is still open.
        ASSERT_EQ(IdsOf(randomizer.GetChoicesForBuilding(9)), IdsOf(offer));
        for (std::size_t k = 0; k < offer.size(); ++k) EXPECT_EQ(again[k].Reward(), offer[k].Reward());
        Answer();
    }
}

// The fifth offer comes when four have been answered, the tenth after nine. Only the first place
// in it is premium, and only that place carries a reward.
TEST_F(BuildingRandomizerTest, EveryFifthOfferBeginsWithAPremiumBuildingAndItsReward) {
    for (int i = 1; i <= 60; ++i) {
        const auto offer = randomizer.GetCurrentChoices();
        ASSERT_EQ(offer.size(), 3) << i;
        for (const auto& choice : offer) {
            const bool isPremium = choice.Definition()->Type() == EBuildingType::Premium;
            EXPECT_EQ(isPremium, i % 5 == 0 && &choice == &offer.front()) << i;
            EXPECT_EQ(choice.Reward().has_value(), isPremium) << i;
        }
        Answer();
    }
    // Sixty offers are answered, so the next is the 61st and wouldn't be premium by rhythm. The
    // flag forces it and is used up by the draw.
    settings.NextPremium = true;
    EXPECT_EQ(randomizer.GetCurrentChoices().front().Definition()->Type(), EBuildingType::Premium);
    EXPECT_FALSE(settings.NextPremium);
}

TEST_F(BuildingRandomizerTest, WithoutAChoiceThereIsOneSmallHouseUnlikeTheLast) {
    settings.EnableSelection = false;
    for (int i = 0; i < 60; ++i) {
        const auto offer = randomizer.GetCurrentChoices();
        ASSERT_EQ(offer.size(), 1);
        const BuildingDefinition& house = *offer[0].Definition();
        EXPECT_EQ(house.Type(), EBuildingType::Basic);
        EXPECT_EQ(house.Size(), Vec3Int(1, 0, 1));
        // The first house has no predecessor to differ from.
        if (!state->Buildings().empty())
            EXPECT_NE(house.Group(), settings.FindBuilding(state->Buildings().back().id)->Group());
        // Added only after the comparison, so that it becomes the predecessor for the next round.
        // The group is compared, not the ID: two different houses of one group would count as a
        // repetition.
        state->AddBuilding(house.ID(), 0, i);
        Answer();
    }
}

// Else the level's building would be lost, or nobody could answer.
TEST_F(BuildingRandomizerTest, ThereIsAlwaysSomethingToChoose) {
    const auto chances = settings.BuildingChancesByType();
    // With no chances at all nothing can be drawn by type, yet one building must come out. The
    // chances are put back below for the cases that follow.
    settings.BuildingChancesByType() = {};
    EXPECT_EQ(randomizer.GetCurrentChoices().size(), 1);
    Answer();
    settings.BuildingChancesByType() = chances;

    EXPECT_EQ(randomizer.GetChoicesForBuilding(12345).size(), 1);
    Answer();

    json::value document = WriteFields(*state);
    // Plants a saved offer whose building can't be found. It must be dropped and three new choices
    // drawn, not returned with a hole.
    document.as_object()["currentSelection"] = json::array{json::object{{"_id", 12345}}};
    ReadFields(*state, document);
    EXPECT_EQ(randomizer.GetCurrentChoices().size(), 3);
}

TEST_F(BuildingRandomizerTest, ARewardIsOnlyWhatThePlayerCanUse) {
    auto& rewards = settings.BuildingPlacementRewards();
    using Reward = BuildingPlacementReward;
    // The player owns no boosters yet, so the booster reward can't be given and coins remain.
    // Their upper bound is exclusive: 50 to 99.
    rewards.SetRewards({Reward("Coins", "50", "100")}, {}, {Reward("Boosters", "1", "1")});
    for (int i = 0; i < 60; ++i) {
        const auto reward = rewards.GetReward(EBuildingType::Premium);
        ASSERT_TRUE(reward);
        EXPECT_EQ(reward->Type, ERewardType::Coins);
        EXPECT_GE(reward->Amount, 50);
        EXPECT_LT(reward->Amount, 100);
    }
    EXPECT_FALSE(rewards.GetReward(EBuildingType::Basic));
    game.Player().BoosterInventory().AddBoosterToInventory(Boosters::BoosterTypes::HAMMER, 1);
    // One hammer in the inventory is enough: now the booster reward comes, and before the coins.
    EXPECT_EQ(rewards.GetReward(EBuildingType::Premium), RewardDefinition(ERewardType::BoosterHammer, 1));
}

// The configuration comes from outside.
TEST(BuildingSelectionTest, WhatMakesNoSenseInTheConfigurationIsLeftOut) {
    const Engine engine{{.isHeadless = true}};
    const ExpectedProblems problems;
    const auto rewards =
        BuildingSelectionFeature::GetRewards({"Coins:25", "Coins", "Boosters:one", "Coins:1-x", "", "UpBoosters:5-9"});
    // "Coins:25" becomes the range 25 to 25 and "UpBoosters:5-9" the range 5 to 9. The other four
    // are skipped, and each leaves one line among the problems.
    ASSERT_EQ(rewards.size(), 2);
    EXPECT_EQ(WriteFields(rewards[0]), json::value({{"_type", 0}, {"_amount", {25, 25}}}));
    EXPECT_EQ(WriteFields(rewards[1]), json::value({{"_type", 2}, {"_amount", {5, 9}}}));
    EXPECT_EQ(problems.lines.size(), 4);
    // An unknown type name falls back to a type instead of failing.
    EXPECT_EQ(BuildingSelectionFeature::GetBuildingType("Palace"), EBuildingType::Unselectable);
}
