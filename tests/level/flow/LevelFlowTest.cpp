#include "core/fsm/Fsm.h"
#include "economy/currencies/LivesProgressionData.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "game/boot/GameLoadingSystem.h"
#include "level/data/PlayerProgressionData.h"
#include "pieces/body/PiecePhysics.h"
#include "tests/city/KnownCity.h"
#include "tests/level/PlayedLevel.h"

namespace {
GoalDefinition FarGoal() { return {GoalType::Reach, PlayedLevel::Ball(1024), 1}; }
PlayerData& Player() { return *ServiceLocator::GetService<PlayerDataSystem>()->PlayerData(); }
bool IsInCity() { return ShortTypeNameOf(*World::FindFirst<SceneFSM::Fsm>()->CurrentState()) == "JourneyScreenState"; }
}  // namespace

TEST(LevelFlowTest, IsLostOnlyWhenTheBoardHasComeToRestAndCanBeTriedAgain) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    std::vector<PieceDefinition> balls;
    for (int i = 0; i < 5; ++i) balls.push_back(PlayedLevel::Ball(2 << i, {float(i) * 1.2f - 2.4f, 0.6f, 0}));
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(1, {{FarGoal()}}, balls));

    ASSERT_TRUE(level.Shooter().Shoot());
    EXPECT_FALSE(level.LevelSnapshot().HasPlayerMoves());
    game.PassSeconds(0.2);
    EXPECT_EQ(PlayedLevel::State(), GameplayState::Playing);  // it still falls
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::Lose; }, 8);
    EXPECT_TRUE(level.PiecesManager().PieceFinder().AreAllPiecesSleeping());

    game.RetryLostLevel();
    game.PassUntil([&] { return PlayedLevel::State() == GameplayState::Playing; }, 10);
    EXPECT_EQ(level.LevelSnapshot().RemainingMoves(), 1);
    EXPECT_EQ(PlayedLevel::Score(), 0);
    const auto onBoard = [](const Piece* piece) { return !piece->PieceLogic().IsInShooter(); };
    EXPECT_EQ(std::ranges::count_if(level.PiecesManager().GameplayPieces(), onBoard), 5);
}

// Something that never comes to rest can't keep a level from ending.
TEST(LevelFlowTest, IsLostAfterAWhileWhenTheBoardNeverRests) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(1, {{FarGoal()}}, {PlayedLevel::Ball(2, {0, 1, 0})}));
    ASSERT_TRUE(level.Shooter().Shoot());
    game.PassSeconds(0.1);
    const double start = Clock::Now();
    game.PassUntil(
        [&] {
            for (Piece* piece : level.PiecesManager().GameplayPieces())
                if (!piece->PieceLogic().IsInShooter()) piece->PiecePhysics().WakeUp();
            return PlayedLevel::State() == GameplayState::Lose;
        },
        20);
    EXPECT_GE(Clock::Now() - start, 5);
}

// Also when what it broke takes a moment to go.
TEST(LevelFlowTest, TheLastMoveMayWin) {
    for (const std::string board : {"goal reach 4", "goal collect Cannon 1\nat -1.1 0.5 Cannon{\"_rotation\":180}",
                                    "goal collect PresentBox 1\nat 2 0.5 PresentBox:4"}) {
        const TemporaryFolder folder;
        PlayedLevel game(folder.path);
        const std::string source = "moves 1\nballs 2\nat 0 0.5 2\n" + board;
        const auto made = LevelDefinition::Deserialize(AuthoredLevel::Read(source).file, "made_up");
        ASSERT_TRUE(game.Play(made).Shooter().Shoot());
        game.PassUntil([] { return PlayedLevel::State() != GameplayState::Playing; }, 10);
        EXPECT_EQ(PlayedLevel::State(), GameplayState::WinCelebration) << board;
    }
}

TEST(LevelFlowTest, CanBeTriedAgainOrLeftWhileAPieceFliesToItsGoal) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(1, {{{GoalType::Collect, box, 1}}}, {box}));
    const auto collect = [&] {
        const auto isBox = [](const Piece& piece) { return piece.PieceDefinition().HasLayer(PieceLayerTypes::Box); };
        level.PiecesManager().DestroyPiece(*level.PiecesManager().PieceFinder().FindFirst(isBox));
        game.PassSeconds(0.2);
        EXPECT_TRUE(level.GoalsSystem().HaveGoalAnimationsRunning());
    };
    collect();
    level.FailAndRetryLevel(false);
    game.PassUntilPlayed();
    EXPECT_EQ(level.GoalsSystem().CurrentGoals().front().Amount(), 1);
    ASSERT_TRUE(level.Shooter().Shoot());
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::Lose; }, 8);

    game.RetryLostLevel();
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::Playing; }, 10);
    collect();
    level.QuitLevel();
    game.PassUntil([] { return !GameplayStateBase::Gameplay(); }, 10);
    game.PassSeconds(2);
}

TEST(LevelFlowTest, ReportsTheScoreOfWhoGivesUp) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const auto made = PlayedLevel::MakeLevel(9, {{FarGoal()}}, {PlayedLevel::Ball(2, {0, 0.5f, 0})});
    made->LevelData().LevelShooterData() = LevelShooterData(1, {1});
    LevelsBasedGameplay& level = game.Play(made);
    double reported = 0;
    const Subscription analytics = Log::Events().Subscribe([&](const json::object& event) {
        if (event.at("kind") == "analytics" && event.at("name") == "GameFinished")
            reported = event.at("parameters").at("score").to_number<double>();
    });
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"tries again", [&] { level.FailAndRetryLevel(false); }}, {"leaves", [&] { level.QuitLevel(); }}};
    for (const auto& [name, giveUp] : ways) {
        game.PassUntilPlayed();
        ASSERT_TRUE(level.Shooter().Shoot());
        game.PassUntil([] { return PlayedLevel::Score() > 0; });
        const int score = PlayedLevel::Score();
        reported = 0;
        giveUp();
        EXPECT_EQ(reported, score) << name;
    }
}

TEST(LevelFlowTest, AWonLevelLeadsToTheCity) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(20, {{FarGoal()}}));
    const int number = Player().PlayerProgressionData().CurrentLevel(), lives = Player().LivesData().Lives();
    const Ref<LevelsBasedGameplay> before = level;
    level.GoalsSystem().DEBUG_ForceGameWin();
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::WinCelebration; }, 2);
    EXPECT_EQ(Player().PlayerProgressionData().CurrentLevel(), number + 1);
    EXPECT_GE(Player().LivesData().Lives(), lives);
    EXPECT_GT(ServiceLocator::GetService<GameScoreSystem>()->CurrentScore().Get(), 0);
    game.PassUntil([] { return Interface::Click("Play").empty() || Interface::Click("TapToContinue").empty(); }, 20);
    game.PassUntil([&] { return !before && IsInCity(); }, 10);
}

TEST(LevelFlowTest, WhoLeavesALevelIsInTheCityAlsoAfterAReload) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(9, {{FarGoal()}}));
    KnowCity();
    level.QuitLevel();
    game.PassUntil([] { return IsInCity() && Interface::Click("Play").empty(); });
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::Playing; });
    ServiceLocator::GetService<GameLoadingSystem>()->SetNeedsToReload();
    PlayedLevel::Gameplay().QuitLevel();
    game.PassSeconds(5);
    EXPECT_TRUE(IsInCity());
}

TEST(LevelFlowTest, WhatLeavesTheBoardIsTakenAwayAndStillCounts) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const GoalDefinition goal(GoalType::Collect, PlayedLevel::With<PieceLayerMergeDef>(), 3);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(9, {{goal}}, {PlayedLevel::Ball(2, {0, 1, 0})}));
    const auto place = [&](const Vec3& position) {
        return Ref<Piece>(level.PiecesManager().CreateNoNotifiedPiece(PlayedLevel::Ball(2), position));
    };
    const Ref<Piece> beside = place({8, 3, 0}), below = place({0, -5, 0});
    below->PiecePhysics().SetIsKinematic(true);
    game.PassUntil([&] { return !beside; }, 4);
    EXPECT_TRUE(below);  // it may yet be seen
    EXPECT_EQ(level.GoalsSystem().CurrentGoals().front().Amount(), 2);
}
