#include "city/state/CityState.h"

#include <gtest/gtest.h>

#include "city/buildings/BuildingSettings.h"
#include "city/settings/CityMetaSettings.h"
#include "city/settings/CitySettings.h"
#include "core/messages/GlobalGameMessages.h"
#include "engine/Engine.h"
#include "engine/assets/Preferences.h"
#include "engine/streams/Broker.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

namespace {
struct CityStateTest : testing::Test {
    static std::unique_ptr<CityState> Read(std::string_view document) {
        Preferences::SetText(CityState::CITY_SAVE_KEY, document);
        return CityState::Load();
    }

    TemporaryFolder folder;
    Engine engine{{.isHeadless = true, .data = folder.path}};
};

TEST_F(CityStateTest, OldAndDamagedDocumentsAreReadAsFarAsTheyGo) {
    EXPECT_EQ(CityState::Load(), nullptr);
    EXPECT_EQ(Read("null"), nullptr);
    const auto fresh = Read("{}");
    EXPECT_TRUE(fresh->Buildings().empty());
    EXPECT_EQ(fresh->Name(), "");
    EXPECT_FALSE(fresh->IsDirty());

    const auto odd = Read(R"({"people": 3, "buildings": null, "sky": 1, "name": null, "currentSelection": null})");
    EXPECT_EQ(odd->People(), 3);
    EXPECT_TRUE(odd->Buildings().empty());

    ExpectedProblems problems;
    std::vector<std::string> announced;
    const auto listening = Broker::On<GlobalGameMessages::BrokenDataMessage>().Subscribe(
        [&](const auto& message) { announced.push_back(message.FilePath + message.JsonData); });
    EXPECT_EQ(Read("{\"people\": 3"), nullptr);
    EXPECT_EQ(announced, std::vector<std::string>{"CITY_SAVE{\"people\": 3"});
    ASSERT_EQ(problems.lines.size(), 1u);
    EXPECT_TRUE(problems.lines[0].starts_with("CityState ERROR:"));
}

TEST_F(CityStateTest, AnOfferIsTheSameAfterARestart) {
    const BuildingSettings& buildings = Assets::Get<CitySettings>("city/CitySettings")->BuildingSettings();
    const auto basic = buildings.GetRandomSelectableBuildingsByType(EBuildingType::Basic, 2);
    const CityState::Choices offer{{basic[0], RewardDefinition(ERewardType::Coins, 20)}, {basic[1], std::nullopt}};
    CityState state;
    state.SetCurrentChoices(&offer);
    state.AddBuilding(7, 3, 4);
    state.Save(true);

    const auto next = CityState::Load();
    const CityState::Choices& found = *next->GetCurrentChoices(buildings);
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found[0].Definition(), basic[0]);
    EXPECT_EQ(found[0].Reward(), offer[0].Reward());
    EXPECT_EQ(found[1].Definition(), basic[1]);
    EXPECT_FALSE(found[1].Reward());
    next->ResetChoices();
    EXPECT_EQ(next->GetCurrentChoices(buildings), nullptr);
    next->Save(true);
    EXPECT_TRUE(Preferences::GetText(CityState::CITY_SAVE_KEY)
                    .starts_with(R"({"buildings":[{"id":7,"x":3,"z":4}],"totalHousedPeople":0,)"));
    EXPECT_TRUE(Preferences::GetText(CityState::CITY_SAVE_KEY).ends_with(R"("currentSelection":null})"));
}

TEST_F(CityStateTest, ItIsWrittenOnceInAWhileAndOnlyWhenItChanged) {
    CityState state;
    int saved = 0;
    const auto listening = state.OnStateSaved().Subscribe([&] { ++saved; });
    state.StartSavingCycle();
    const auto passSeconds = [&](int seconds) {
        for (int frame = 0; frame < seconds * 60; ++frame) engine.Frame(1 / 60.0);
    };
    state.SetPeople(0);
    EXPECT_FALSE(state.IsDirty());
    passSeconds(6);
    EXPECT_EQ(saved, 0);
    state.SetPeople(-3);
    EXPECT_EQ(state.People(), 0);
    state.SetGameLevel(2);
    passSeconds(11);
    EXPECT_EQ(saved, 1);
}

TEST_F(CityStateTest, TheBadgeIsThatOfTheLastStepReached) {
    CityMetaSettings meta;
    for (const int level : {1, 10, 25}) meta.levels.push_back({.level = level});
    const std::vector<std::pair<int, int>> steps{{0, 1}, {1, 1}, {9, 1}, {10, 10}, {100, 25}};
    for (const auto& [level, step] : steps) EXPECT_EQ(meta.GetLevelInfo(level).level, step);
    meta.specialBuildings = {{"Square", Vec3Int(2, 0, 2), 3}, {"Long", Vec3Int(3, 0, 1), 1}};
    EXPECT_EQ(meta.GetSpecialBuildingBySize(Vec3Int(1, 0, 3)), &meta.specialBuildings[1]);
    EXPECT_EQ(meta.GetSpecialBuildingBySize(Vec3Int(3, 0, 3)), nullptr);
}
}  // namespace
