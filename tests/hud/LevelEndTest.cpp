#include "economy/chests/ChestOpenScreen.h"
#include "economy/currencies/LivesProgressionData.h"
#include "economy/currencies/LivesSystem.h"
#include "economy/shop/screen/ShopScreen.h"
#include "engine/ui/Interface.h"
#include "engine/ui/graphics/Picture.h"
#include "features/season/SeasonPassData.h"
#include "features/season/SeasonPassSystem.h"
#include "hud/Hud.h"
#include "hud/HudController.h"
#include "hud/level_end/lost/LoseLevelScreenController.h"
#include "hud/level_end/won/ClearScoreEndLevelSequence.h"
#include "hud/level_end/won/ClearScoreLevelWonScreen.h"
#include "hud/level_end/won/ClearScoreLevelWonScreenStar.h"
#include "hud/score/ClearScoreUi.h"
#include "level/data/PlayerProgressionData.h"
#include "level/goals/ClearScoreSystem.h"
#include "presentation/animation/projectiles/Projectiles.h"
#include "tests/city/KnownCity.h"
#include "tests/level/PlayedLevel.h"
#include "ui/screens/UiSystem.h"
#include "ui/settings/JourneySettingsScreen.h"

namespace {
struct LevelEndTest : testing::Test {
    // A level with these stars, its counters at these numbers, and its rules standing still.
    LevelsBasedGameplay& Play(const std::string& thresholds, int score, int moves) {
        const GoalDefinition goal(GoalType::Reach, PlayedLevel::Ball(1024), 1);
        const auto level = LevelDefinition::Deserialize(
            R"({"_levelData": {"_levelShooterData": {"_weightsPiecesBag": [1]}, "_levelStarsThresholds": )" +
                thresholds + "}}",
            "stars");
        level->LevelData().LevelGoalsData().Goals() = {goal};
        level->LevelData().LevelLayout() = PlayedLevel::MakeLevel(1, {{goal}})->LevelData().LevelLayout();
        LevelsBasedGameplay& gameplay = game.Play(level);
        gameplay.SetEnabled(false);
        gameplay.LevelSnapshot().SetMovesAvailableInLevel(moves);
        gameplay.HudController().GetHud()->ClearScoreUi().SetScoreAndMoves(score, moves);
        return gameplay;
    }
    template <class Screen>
    Screen* ShowWon(int stars) {
        return UiSystem::ShowScreen<Screen>(
            [&](Screen& screen) { screen.Init({}, 7, stars, [this](bool) { ++closed; }); });
    }
    std::string Click(const char* name) {
        const std::string problem = Interface::Click(name);
        game.PassSeconds(0.1);
        return problem;
    }

    static std::shared_ptr<LevelDefinition> AnyLevel() {
        return PlayedLevel::MakeLevel(9, {{{GoalType::Reach, PlayedLevel::Ball(1024), 1}}});
    }
    // All over the screen.
    void TapAway(GameplayState end) {
        KnowCity();
        game.PassUntil([end] { return PlayedLevel::State() == end; });
        for (int i = 0; i < 100; ++i) {
            Input::Press(0, glm::fract(float(i) * Vec2(0.755f, 0.57f)) * Input::ScreenSize());
            game.PassSeconds(0.02);
            Input::Release(0);
            game.PassSeconds(0.08);
        }
        game.PassUntil([] {
            const GameplayState state = PlayedLevel::State();
            return state == GameplayState::Playing || state == GameplayState::Paused ||
                   UiSystem::GetStackedUiScreen<ShopScreen>() ||
                   UiSystem::GetStackedUiScreen<JourneySettingsScreen>() || Interface::Click("Play").empty() ||
                   Interface::Click("Retry").empty();
        });
    }

    TemporaryFolder folder;
    PlayedLevel game{folder.path};
    int closed = 0;
};

struct Filling {
    const char* thresholds;
    int score, moves;
    const char* arrivals;  // star and percentage of each particle
};
struct FillingTest : LevelEndTest, testing::WithParamInterface<Filling> {};
}  // namespace

TEST_P(FillingTest, ScoreThenMovesFillTheStarsInOrder) {
    const Filling& test = GetParam();
    LevelsBasedGameplay& gameplay = Play(test.thresholds, test.score, test.moves);
    ASSERT_EQ(ServiceLocator::GetService<ClearScoreSystem>()->RemainingMovesPoints(), 100);
    auto* screen = UiSystem::ShowScreen<ClearScoreLevelWonScreen>();
    auto& sequence = *screen->Owner().GetComponent<ClearScoreEndLevelSequence>();
    ClearScoreEndLevelSequence::Stars stars;
    for (auto* star : screen->Owner().GetComponentsWithin<ClearScoreLevelWonScreenStar>()) stars.emplace_back() = star;

    std::string arrivals;
    const auto note = [&](float fill, int star) { arrivals += fmt::format("{}:{:.0f} ", star, fill * 100); };
    int done = 0;
    sequence.PlayScoreToStars(stars, note, [&] { sequence.PlayExtraMovesToStars(stars, note, [&] { ++done; }); });
    game.PassUntil([&] { return done > 0; });
    EXPECT_EQ(arrivals, test.arrivals);
    EXPECT_EQ(gameplay.LevelSnapshot().RemainingMoves(), 0);
    EXPECT_EQ(gameplay.HudController().GetClearScoreScoreShown(), 0);
    EXPECT_EQ(sequence.PointsGiven(), test.score + test.moves * 100);
}
INSTANTIATE_TEST_SUITE_P(, FillingTest,
                         testing::Values(Filling{"[1000, 2500, 4000]", 1250, 0,
                                                 "0:10 0:20 0:30 0:40 0:50 0:60 0:70 0:80 0:90 0:100 1:7 1:13 1:17 "},
                                         Filling{"[150, 150, 350]", 180, 3,
                                                 "0:67 0:100 1:100 2:15 2:65 2:100 "},  // the second star needs nothing
                                         Filling{"[100, 200, 300]", 5000, 20,
                                                 "0:100 1:100 2:100 "},  // the rest goes unseen
                                         Filling{"[100, 200, 300]", 0, 0, ""}));

TEST_F(LevelEndTest, AStarThatIsNearlyWonDoesntLookWon) {
    Play("[1000, 1500, 2500]", 2490, 0);
    auto& screen = ShowWon<ClearScoreLevelWonScreen>(2)->Owner();
    game.PassSeconds(8);
    std::string shown;
    for (const auto* star : screen.GetComponentsWithin<ClearScoreLevelWonScreenStar>())
        shown += fmt::format("{:.1f} ", star->Owner().Find("Body/Fill")->GetComponent<Picture>()->fillAmount);
    EXPECT_EQ(shown, "1.0 1.0 0.8 ");
}

TEST_F(LevelEndTest, GoingOnEarlyGivesTheStarsThatWereEarned) {
    Play("[1000, 1500, 2500]", 2700, 3);
    auto& screen = ShowWon<ClearScoreLevelWonScreen>(3)->Owner();
    game.PassSeconds(2);
    EXPECT_TRUE(screen.GetComponentWithin<SimplifiedBezierPathProjectile>());
    EXPECT_EQ(Click("Play"), "");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(screen.GetComponentWithin<SimplifiedBezierPathProjectile>());
    std::string full;
    for (const auto* star : screen.GetComponentsWithin<ClearScoreLevelWonScreenStar>())
        full += star->IsFill() ? '*' : '.';
    EXPECT_EQ(full, "***");
}

TEST_F(LevelEndTest, ThePlainScreenShowsItsStarsAndLeadsOn) {
    Play("[1000, 2500, 4000]", 0, 0);
    auto& screen = ShowWon<LevelWonScreen>(2)->Owner();
    game.PassSeconds(3);
    std::string shown;
    for (const char* star : {"First", "Second", "Third"})
        shown += screen.Find(fmt::format("Card/Content/Stars/{}/Star", star))->IsActive() ? '*' : '.';
    EXPECT_EQ(shown, "**.");
    EXPECT_EQ(Click("TapToContinue"), "");  // a video would give the third one
    EXPECT_EQ(closed, 1);
}

TEST_F(LevelEndTest, OnlyStarsThatWereWonAreDoubled) {
    Play("[1000, 2500, 4000]", 0, 0);
    PlayerData& player = *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData();
    player.PlayerProgressionData().SetCurrentLevel(30);
    ServiceLocator::GetService<SeasonPassSystem>()->Data().SetRewardMilestone(3);
    for (const auto& [stars, offer] : {std::pair(0, "GetStar"), std::pair(1, "DoubleStars")}) {
        const auto& screen = ShowWon<LevelWonScreen>(stars)->Owner();
        game.PassSeconds(3);
        EXPECT_TRUE(screen.Find(fmt::format("Card/Content/{}", offer))->IsActive()) << stars;
    }
}

// However hastily an end is tapped away, it leads on: to a level, perhaps with its menu open, or to the city and its
// shop.
TEST_F(LevelEndTest, AWinIsntStuckUnderHastyFingers) {
    game.Play(AnyLevel()).GoalsSystem().DEBUG_ForceGameWin();
    TapAway(GameplayState::WinCelebration);
}

// A ball was still in flight when the player went to the shop.
TEST_F(LevelEndTest, AWinStandsOverNoChest) {
    LevelsBasedGameplay& gameplay = game.Play(AnyLevel());
    ShopScreen::Open({}, false);
    int chests = 0;
    ChestUtils::OpenChest(
        ChestType::Small, {{ERewardType::Coins, 50}}, [&] { ++chests; }, {}, 1);
    game.PassSeconds(1);
    gameplay.GoalsSystem().DEBUG_ForceGameWin();
    game.PassUntil([] { return UiSystem::GetStackedUiScreen<LevelWonScreen>(); });
    EXPECT_EQ(UiSystem::Instance()->Stack().size(), 2u);
    EXPECT_EQ(chests, 1);
}

TEST_F(LevelEndTest, ALossIsntStuckUnderHastyFingers) {
    game.Play(AnyLevel()).ForceMoves(0);
    TapAway(GameplayState::Lose);
}

// Nobody sells lives yet, so the last one doesn't end the game.
TEST_F(LevelEndTest, ALostLevelIsTriedAgainOnceWithoutLivesToo) {
    LevelsBasedGameplay& gameplay = Play("[1000, 2500, 4000]", 0, 0);
    auto& lives = *ServiceLocator::GetService<LivesSystem>();
    ServiceLocator::GetService<PlayerDataSystem>()->PlayerData()->LivesData().SetStoredLives(0);
    lives.ResetPlayingLive();
    ASSERT_FALSE(lives.HasLives());
    LoseLevelScreenController controller(gameplay, lives);
    int retries = 0, ends = 0;
    controller.ShowScreen([&] { ++retries; }, [&] { ++ends; });
    game.PassSeconds(1);
    EXPECT_EQ(Click("Retry"), "");
    Interface::Click("CloseButton");
    game.PassSeconds(1);
    EXPECT_EQ(retries, 1);
    EXPECT_EQ(ends, 0);
}
