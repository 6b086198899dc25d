#include <set>

#include "core/services/ServiceLocator.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "game/player/PlayerDataSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "level/data/format/LevelDefinition.h"
#include "level/data/progression/ProgressionOverrideSystem.h"
#include "level/data/progression/ProgressionSettings.h"
#include "tests/level/PlayedLevel.h"

namespace {
// Three episodes of as many levels each; none has a file.
struct ProgressionTest : testing::Test {
    ProgressionTest() { Author(300); }

    void Author(int levelsPerEpisode) {
        json::array levels(levelsPerEpisode, {{"levelRef", "levels/none"}});
        if (!levels.empty()) levels.back().get_object()["LevelLabelingType"] = 1;
        const json::object episode{{"_episodeLevels", levels}};
        ReadFields(levelsData, json::object{{"_episodes", json::array{episode, episode, episode}}});
        settings.SetProgression(levelsData);
    }

    const ExpectedProblems missingLevels;
    LevelsProgressionData levelsData;
    struct : ProgressionSettings {
        void SetProgression(LevelsProgressionData& progression) { _progressionData = &progression; }
    } settings;
    PlayerProgressionData player{settings};
};

std::vector<int> LastPlayed(PlayerProgressionData& player) {
    std::vector<int> levels;
    Codec<std::vector<int>>::Read(levels, WriteFields(player).at("_lastPlayedLevels"), {});
    return levels;
}
}  // namespace

TEST_F(ProgressionTest, LevelsFollowEachOtherThroughTheEpisodes) {
    int number = 601;
    EXPECT_NE(levelsData.GetEpisodeThatContains(number), levelsData.GetEpisodeDataByLevel(1));
    EXPECT_EQ(number, 1);
    EXPECT_EQ(levelsData.GetEpisodeDataByLevel(901), levelsData.GetEpisodeDataByLevel(900));
    EXPECT_EQ(levelsData.LoadLevelLabelingTypeByNumber(600), LevelLabelingType::Hard);
    EXPECT_EQ(levelsData.LoadLevelLabelingTypeByNumber(901), LevelLabelingType::Normal);
    EXPECT_EQ(levelsData.GetLevelNameByNumber(7), "none");
    EXPECT_EQ(levelsData.GetLevelNameByNumber(901), "");

    player.SetLevel(599);
    player.SetNextLevel();
    EXPECT_EQ(player.PlayLevelInfo().level, 600);
    EXPECT_EQ(player.PlayLevelInfo().labeling, LevelLabelingType::Hard);
    EXPECT_EQ(player.PreviousLevelInfo().level, 599);
    player.SetLevel(0);
    EXPECT_EQ(player.CurrentLevel(), 1);
    player.SetLevel(10'000);
    EXPECT_EQ(player.CurrentLevel(), 901);
    player.Reset();
    EXPECT_EQ(player.PlayLevelInfo().level, 1);
}

TEST_F(ProgressionTest, BeyondTheLastLevelOnesAreDrawnThatWerentPlayedForLong) {
    player.SetLevel(901);
    std::vector<int> drawn;
    for (int pick = 0; pick < 300; ++pick) {
        EXPECT_EQ(player.PlayLevelInfo().source, LevelSource::Random);
        const int level = player.PlayLevelInfo().level;
        EXPECT_TRUE(level >= 90 && level < 900) << level;
        for (int last = std::max(0, pick - 200); last < pick; ++last) EXPECT_NE(drawn[last], level);
        drawn.push_back(level);
        player.UpdateRandomLevel();
    }
    EXPECT_EQ(LastPlayed(player).size(), 200);
    EXPECT_EQ(player.CurrentLevel(), 901);

    player.SetLevel(5);
    player.UpdateRandomLevel();
    EXPECT_EQ(player.PlayLevelInfo().level, 5) << "a level of the progression stays when it is lost";
}

TEST_F(ProgressionTest, AGameWithFewLevelsStillHasOneToPlay) {
    for (const int levelsPerEpisode : {4, 1}) {
        Author(levelsPerEpisode);
        player.SetLevel(10'000);
        int last = 0;
        for (int pick = 0; pick < 50; ++pick, player.UpdateRandomLevel()) {
            const int level = player.PlayLevelInfo().level;
            EXPECT_TRUE(level >= 1 && level <= 3 * levelsPerEpisode) << level;
            EXPECT_NE(level, last);
            last = level;
        }
    }
    Author(0);
    player.SetLevel(1);
    EXPECT_FALSE(player.PlayLevelInfo().definition);
}

TEST_F(ProgressionTest, AnotherPackReplacesTheLevels) {
    player.SetLevel(20);
    Author(2);
    settings.OnProgressionUpdated().Emit();
    EXPECT_EQ(player.PlayLevelInfo().source, LevelSource::Random);
}

TEST(PackagedLevelsTest, ComeAgainInNoFixedOrder) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    game.PassUntil([] { return ServiceLocator::IsReady(); });
    auto& player = ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->PlayerProgressionData();
    player.SetLevel(10'000);
    std::map<int, std::set<int>> followers;
    for (int win = 0; win < 100; ++win) {
        const int won = player.PlayLevelInfo().level;
        player.SetNextLevel();
        EXPECT_EQ(player.PreviousLevelNumber(), player.CurrentLevel()) << "as the menu called it";
        EXPECT_NE(player.PlayLevelInfo().level, won);
        EXPECT_GE(player.PlayLevelInfo().level, 20) << "too easy for whoever has come so far";
        followers[won].insert(player.PlayLevelInfo().level);
    }
    EXPECT_GE(followers.size(), 5u);
    EXPECT_GE(std::ranges::count_if(followers, [](const auto& level) { return level.second.size() > 1; }), 5);
}

TEST(PackagedLevelsTest, AllCanBePlayed) {
    const TemporaryFolder folder;
    const Engine engine({.isHeadless = true, .data = folder.path, .seed = 1});
    const auto& levels = *Assets::Get<LevelsProgressionData>("levels/Progression");
    ASSERT_GE(levels.GetAmountOfLevelsInProgression(), 10);
    for (int number = 1; number <= levels.GetAmountOfLevelsInProgression(); ++number) {
        const auto level = levels.LoadLevelDefByNumber(number);
        ASSERT_TRUE(level) << number;
        const LevelLayout& layout = level->LevelData().LevelLayout();
        EXPECT_FALSE(level->LevelData().LevelShooterData().WeightsPiecesBag().empty()) << number;
        ASSERT_FALSE(layout.LevelRooms().empty()) << number;
        for (const LevelRoom& room : layout.LevelRooms()) EXPECT_TRUE(room._levelBoardRef.Load()) << number;
        for (const PieceDefinition& piece : layout.Pieces()) EXPECT_TRUE(piece.IsOK()) << number << piece.GetName();
        for (const EditorTemplate& object : layout.Templates()) EXPECT_TRUE(object.loadedTemplate) << number;
    }
}
