#include <gtest/gtest.h>

#include "boosters/BoosterInventory.h"
#include "boosters/prelevel/PreLevelBoostersInventory.h"
#include "core/remote_config/RemoteSettingsSystem.h"
#include "core/services/ServiceLocator.h"
#include "economy/currencies/CoinsData.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/RecievedLivesData.h"
#include "engine/Engine.h"
#include "engine/assets/Files.h"
#include "engine/assets/Preferences.h"
#include "engine/base/Random.h"
#include "game/player/LoadDataSystem.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/progression/ProgressionSettings.h"
#include "tests/ExpectedProblems.h"
#include "tests/FullDisk.h"
#include "tests/TemporaryFolder.h"
#include "ui/SettingsData.h"

namespace {
struct PlayerDataTest : testing::Test {
    PlayerData& Start() {
        auto& system = *Assets::Get<PlayerDataSystem>("systems/PlayerDataSystem");
        system.Init({});
        system.OnAllSystemsReady();
        return *system.PlayerData();
    }
    static void Save() { Assets::Get<PersistenceDataSystem>("systems/PersistenceDataSystem")->SaveToFiles(); }
    void WriteFile(std::string_view name, std::string_view text) { Files::Replace(folder / name, text); }
    bool HasFile(std::string_view name) { return std::filesystem::exists(folder / name); }

    TemporaryFolder folder;
    Engine engine{{.isHeadless = true, .data = folder.path, .seed = 1}};
};
}  // namespace

TEST_F(PlayerDataTest, ANewPlayerStartsAtLevelOneWithFullLives) {
    const PlayerData& player = Start();
    EXPECT_EQ(player.PlayerProgressionData().CurrentLevel(), 1);
    EXPECT_EQ(player.LivesData().Lives(), 5);
    EXPECT_EQ(player.CoinsData().Coins(), 0);
    EXPECT_GT(player.PreLevelBoostersInventory().GetBoosterAmountOfType(PreLevelBoosterDef::Star), 0);
    EXPECT_FALSE(HasFile("_player_data_1.2.json"));

    player.SettingsData().UpdateLoadingScreenTime();  // the city comes up, but not after a level
    EXPECT_EQ(player.SettingsData().LoadingScreenTime(), 0);
}

TEST_F(PlayerDataTest, SeedingCoinsComeOnceAfterTheFirstLevel) {
    const PlayerData& player = Start();
    player.PlayerProgressionData().SetCurrentLevel(2);
    EXPECT_EQ(player.CoinsData().Coins(), 1000);
    player.PlayerProgressionData().SetCurrentLevel(1);
    player.PlayerProgressionData().SetCurrentLevel(3);
    EXPECT_EQ(player.CoinsData().Coins(), 1000);

    Save();
    Start().PlayerProgressionData().SetCurrentLevel(4);
    EXPECT_EQ(Start().CoinsData().Coins(), 1000);
}

TEST_F(PlayerDataTest, EveryRecordComesBackAsItWas) {
    PlayerData* player = &Start();
    player->PlayerProgressionData().SetCurrentLevel(42);
    player->LivesData().SetLives(2, 1700000000);
    player->LivesData().EnableInfiniteLives(60, 1700000000);
    player->RecievedLivesData().AddLife("Ann");
    player->BoosterInventory().AddBoosterToInventory(Boosters::BoosterTypes::HAMMER, 4);
    auto& star = player->PreLevelBoostersInventory().GetBoosterData(PreLevelBoosterDef::Star);
    star.EnableInfinitePreBooster(3600, 1700000000);
    player->SettingsData().SetPlayerName("Bob \"the\" Ball", "fox");
    Save();
    const std::string saved = player->GetDataFile();

    player = &Start();
    EXPECT_FALSE(player->IsDirty());
    EXPECT_EQ(player->BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER), 4);
    player->SaveToFile();
    EXPECT_EQ(player->GetDataFile(), saved);

    // Entries that were read from the file mark it as changed too.
    player->PreLevelBoostersInventory().GetBoosterData(PreLevelBoosterDef::Star).SetAmount(77);
    EXPECT_TRUE(player->IsDirty());
}

// Cut short anywhere, or with one letter changed: the game goes on, what it couldn't read is kept, and it saves again.
TEST_F(PlayerDataTest, SurvivesADamagedFile) {
    const ExpectedProblems problems;
    Start().LivesData().EnableInfiniteLives(60, 1700000000);
    Save();
    const std::filesystem::path file = folder / "_player_data_1.2.json", kept = file.string() + ".broken";
    const std::string whole = Files::Read(file).value();
    for (int round = 0; round < 60; ++round) {
        std::string damaged = whole;
        const int place = Random::Range(0, int(whole.size()));
        if (round % 2)
            damaged.resize(std::size_t(place));
        else
            damaged[std::size_t(place)] = char(Random::Range(0, 256));
        std::filesystem::remove(kept);
        Files::Replace(file, damaged);

        ProgressionSettings progression;
        PlayerData player(5, nullptr, nullptr, progression);
        player.InitAndLoad("", "1.2");
        if (!ParseJson(damaged)) EXPECT_EQ(Files::Read(kept), damaged);
        player.SaveToFile();
        EXPECT_TRUE(ParseJson(player.GetDataFile())) << damaged;
    }
}

// What would overflow at the next coin or level is put right once, at the start.
TEST_F(PlayerDataTest, NoNumberOfADamagedFileIsTooBigToGrow) {
    WriteFile("_player_data_1.2.json", R"({"formatVersion": 2,
        "_playerProgressionData": {"_currentLevel": {"value": 2147483647}},
        "_coinsData": {"_coins": {"value": 2147483000}, "_spentCoins": 2147483647, "_maxCoins": -1}})");
    PlayerData& player = Start();
    const int level = player.PlayerProgressionData().CurrentLevel(), coins = player.CoinsData().Coins();
    player.CoinsData().AddCoins(1000, {});
    EXPECT_EQ(player.CoinsData().Coins(), coins + 1000);
    player.CoinsData().SpendCoins(1000, {}, "");
    EXPECT_GT(player.CoinsData().SpentCoins(), 0);
    player.CoinsData().SetCoins(-5);  // from a damaged copy on the game server
    EXPECT_EQ(player.CoinsData().Coins(), 0);
    EXPECT_LT(level, 2147483647);
    player.PlayerProgressionData().SetNextLevel();
    EXPECT_GT(player.PlayerProgressionData().CurrentLevel(), 1);
}

TEST_F(PlayerDataTest, BringsTheFilesOfAnOlderVersionAlong) {
    const ExpectedProblems problems;
    WriteFile("player_progression_data.json", R"({"_currentLevel": 17})");
    WriteFile("lives_data.json", R"({"_lives": 3, "_lastEarnLiveTime": 1600000000})");
    WriteFile("coins_data.json", R"({"_coins": 640, "_spentCoins": 50})");
    WriteFile("star_chest_progress.json", "{broken");
    WriteFile("recieved_lives_data.json", R"({"lives": [{"Sender": "Ann", "timeStamp": 5}]})");

    const PlayerData& player = Start();
    EXPECT_EQ(player.PlayerProgressionData().CurrentLevel(), 17);
    EXPECT_EQ(player.LivesData().Lives(), 3);
    EXPECT_EQ(player.CoinsData().Coins(), 640);
    EXPECT_EQ(player.CoinsData().SpentCoins(), 50);
    ASSERT_EQ(player.RecievedLivesData().Lives().size(), 1u);
    EXPECT_EQ(player.RecievedLivesData().Lives()[0].Sender, "Ann");
    EXPECT_EQ(player.BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::VERTICAL_LINE_BLAST), 3);
    EXPECT_FALSE(player.SettingsData().VibrationActive());

    EXPECT_FALSE(HasFile("coins_data.json"));
    EXPECT_TRUE(HasFile("star_chest_progress.json"));  // may still be of use to somebody
}

TEST_F(PlayerDataTest, OlderFilesCountAlsoWhenTheDiskIsFull) {
    const ExpectedProblems problems;
    WriteFile("player_progression_data.json", R"({"_currentLevel": 17})");
    {
        const FullDisk fullDisk;
        PlayerData& player = Start();
        EXPECT_EQ(player.PlayerProgressionData().CurrentLevel(), 17);
        player.PlayerProgressionData().SetCurrentLevel(18);
        Save();
    }
    EXPECT_TRUE(HasFile("player_progression_data.json"));
    Save();
    EXPECT_EQ(Start().PlayerProgressionData().CurrentLevel(), 18);
}

TEST_F(PlayerDataTest, AResetOfTheProgressKeepsBoostersAndSettings) {
    PlayerData& player = Start();
    player.PlayerProgressionData().SetCurrentLevel(9);
    player.BoosterInventory().AddBoosterToInventory(Boosters::BoosterTypes::HAMMER, 4);
    player.SettingsData().SetPlayerName("Bob", "fox");
    int updates = 0;
    const auto counting = player.StateUpdatedFromServer().Subscribe([&] { ++updates; });

    player.ResetProgressOnly();
    EXPECT_EQ(player.PlayerProgressionData().CurrentLevel(), 1);
    EXPECT_EQ(player.CoinsData().Coins(), 0);
    EXPECT_EQ(player.BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER), 4);
    EXPECT_EQ(player.SettingsData().PlayerName(), "Bob");
    EXPECT_EQ(updates, 1);

    player.Reset();
    EXPECT_EQ(player.BoosterInventory().GetBoosterQuantity(Boosters::BoosterTypes::HAMMER), 0);
    EXPECT_EQ(updates, 2);
}

TEST_F(PlayerDataTest, GathersAllThatIsSavedInOneText) {
    SceneObject& object = SceneObject::Create("locator");
    object.SetActive(false);
    const ReadStyle style{.findObject = [&](std::string_view) { return &object; }, .findAsset = Assets::Find};
    ReadFields(object.AddComponent<AssetServices>(), *ParseJson(R"({"_assetSystems": [
        "systems/GameLoadingSystem", "systems/RemoteSettingsSystem", "systems/FeaturesSystem",
        "systems/PlayerDataSystem", "systems/PersistenceDataSystem"]})"),
               style);
    ReadFields(object.AddComponent<ServiceLocator>(), *ParseJson(R"({"_systemHolders": ["."]})"), style);
    auto& system = object.AddComponent<LoadDataSystem>();
    object.SetActive(true);
    system.OnAllSystemsReady();
    EXPECT_EQ(ParseJson(system.GetPlayerData()),
              ParseJson(R"({"playerData": {}, "city": {}, "abtest": {"suffix": ""}})"));

    Save();
    Preferences::SetText("CITY_SAVE", R"({"houses": 3})");
    const json::value dump = ParseJson(system.GetPlayerData()).value();
    EXPECT_EQ(dump.at("playerData").at("_playerProgressionData").at("_currentLevel").at("value"), 1);
    EXPECT_EQ(dump.at("city").at("houses"), 3);
}
