#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/util/DelegateStorage.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "game/features/FeaturesSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "tests/ExpectedProblems.h"
#include "tests/TemporaryFolder.h"

using testing::ElementsAre;

namespace {
std::vector<std::string> featureCalls;
Subject<> featureBell;
std::string brokenFeature;

struct PetRecord : JsonComposedPersistentData {
    PetRecord() : JsonComposedPersistentData("pets") {}
    const FieldTable& SavedFields() override { return FieldsOf(*this); }
    FIELDS_OF(JsonComposedPersistentData)
};

struct FakeFeature : Feature {
    void Enable() override {
        featureCalls.push_back("enable " + AssetName());
        Disposables += featureBell.Subscribe([] { featureCalls.push_back("bell"); });
        if (AssetName() == brokenFeature) throw std::runtime_error("broken");
    }
    void Disable() override { featureCalls.push_back("disable " + AssetName()); }
    void Update() override {
        if (AssetName() == brokenFeature) throw std::runtime_error("broken");
        featureCalls.push_back("update " + AssetName());
    }
    std::shared_ptr<JsonComposedPersistentData> CreateData() const override { return std::make_shared<PetRecord>(); }

    FIELDS_OF(Feature)
};
struct OtherFeature : FakeFeature {
    FIELDS_OF(FakeFeature)
};
REGISTER_ASSET(FakeFeature);
REGISTER_ASSET(OtherFeature);

struct FeaturesTest : testing::Test {
    FeaturesTest() {
        featureCalls.clear();
        brokenFeature.clear();
        Write("systems/Player", R"({"class": "PlayerDataSystem", "_settings": "systems/Settings",
                                    "_persistenceSystem": "systems/Persistence"})");
        Write("systems/Settings", R"({"class": "GameSettings"})");
        Write("systems/Persistence", R"({"class": "PersistenceDataSystem"})");
        for (const auto& [name, kind] :
             {std::pair("Cats", TypeName<FakeFeature>()), {"Dogs", TypeName<OtherFeature>()}})
            Write(fmt::format("features/{}", name),
                  fmt::format(R"({{"class": "{}", "_playerDataSystem": "systems/Player",
                                   "_persistenceDataSystem": "systems/Persistence"}})",
                              kind));
        engine.emplace(
            EngineOptions{.isHeadless = true, .data = folder / "data", .assets = folder / "assets", .seed = 1});
        system.Init({});
        player = Assets::Get<PlayerDataSystem>("systems/Player");
        player->Init({});
    }
    void Write(std::string_view name, std::string_view text) {
        Files::Replace(folder / fmt::format("assets/{}.json", name), text);
    }

    TemporaryFolder folder;
    std::optional<Engine> engine;
    FeaturesSystem system;
    PlayerDataSystem* player = nullptr;
};
}  // namespace

TEST_F(FeaturesTest, SwitchesFeaturesOnAndOff) {
    Feature& cats = *system.GetFeature("Cats");
    EXPECT_EQ(system.GetFeature<OtherFeature>(), system.GetFeature("Dogs"));
    EXPECT_EQ(system.GetFeature("cats"), nullptr);

    system.EnableFeature(cats, 5);
    system.EnableFeature(cats, 7);
    system.UpdateSystem();
    featureBell.Emit();
    EXPECT_THAT(featureCalls, ElementsAre("enable Cats", "update Cats", "bell"));
    EXPECT_TRUE(system.IsFeatureEnabled<FakeFeature>());
    EXPECT_FALSE(system.IsFeatureEnabled<OtherFeature>());
    EXPECT_TRUE(cats.PersistentDataHandler()->GetData<PetRecord>());
    for (const int level : {4, 5}) {
        player->PlayerData()->PlayerProgressionData().SetCurrentLevel(level);
        EXPECT_EQ(cats.IsRightLevel(), level == 5);
    }

    featureCalls.clear();
    system.OnGameDestroy();
    featureBell.Emit();
    EXPECT_THAT(featureCalls, ElementsAre("disable Cats"));
    EXPECT_TRUE(system.EnabledFeatures().empty());
}

TEST_F(FeaturesTest, ABrokenFeatureStopsNoOther) {
    const ExpectedProblems problems;
    Feature &cats = *system.GetFeature("Cats"), &dogs = *system.GetFeature("Dogs");
    brokenFeature = "Cats";
    system.EnableFeature(cats, 1);
    system.EnableFeature(dogs, 1);
    EXPECT_FALSE(cats.IsEnabled());
    featureBell.Emit();
    EXPECT_THAT(featureCalls, ElementsAre("enable Cats", "enable Dogs", "bell"));

    brokenFeature.clear();
    system.EnableFeature(cats, 1);
    brokenFeature = "Dogs";
    featureCalls.clear();
    system.UpdateSystem();
    EXPECT_THAT(featureCalls, ElementsAre("update Cats"));
}

TEST(DelegateStorageTest, AnswersByPriorityWithinEachKind) {
    using Maker = std::function<int()>;
    DelegateStorage storage;
    for (const int priority : {1, 5, 3})
        storage.AddDelegate<Maker>([priority] { return priority; }, std::to_string(priority), priority);
    storage.AddDelegate<std::function<void()>>([] {}, "5", 9);
    EXPECT_EQ(storage.GetDelegate<Maker>(1)(), 3);
    storage.RemoveDelegate<Maker>("3");
    EXPECT_EQ(storage.GetDelegate<Maker>(0)(), 5);
    EXPECT_EQ(storage.GetDelegate<Maker>(1)(), 1);
    EXPECT_FALSE(storage.GetDelegate<Maker>(2));
    EXPECT_EQ(storage.GetDelegatesCount<std::function<void()>>(), 1);
}
