#include "core/messages/ClearScoreMessages.h"
#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "hud/HudController.h"
#include "level/goals/ClearScoreSystem.h"
#include "level/merge/PieceChainReactionsAsset.h"
#include "tests/level/PlayedLevel.h"

using namespace GlobalGameMessages::GameplayMessages;

TEST(ScoreTest, CountsMergesBlockersChainsAndMovesLeft) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const GoalDefinition goal(GoalType::Reach, PlayedLevel::Ball(1024), 1);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(30, {{goal}}));
    const auto& points = *ServiceLocator::GetService<ClearScoreSystem>();
    auto gain = [before = PlayedLevel::Score()]() mutable {
        return PlayedLevel::Score() - std::exchange(before, PlayedLevel::Score());
    };

    const Ref<Piece> ball = level.PiecesManager().CreateNoNotifiedPiece(PlayedLevel::Ball(2), {0, 5, 0});
    int merges = 0;
    const Subscription listener = Broker::On<ClearScoreMessages::OnMergeMessage>().Subscribe([&] { ++merges; });
    Broker::Publish(PieceMergedMessage{ball});
    EXPECT_EQ(gain(), 0);
    Broker::Publish(PieceMergedMessage{ball});
    EXPECT_EQ(gain(), points.MergePoints());
    EXPECT_EQ(merges, 1);
    Broker::Publish(PieceIncValueMessage{ball});
    EXPECT_EQ(gain(), points.MergePoints());

    for (int i = 0; i < 3; ++i) level.PiecesManager().ChainReactions().AddStepToChainReaction();
    game.PassSeconds(1);
    EXPECT_EQ(gain(), points.GetComboPoints(3));

    EXPECT_EQ(points.GetPointsFromRemainingMoves(), 30 * points.RemainingMovesPoints());
    level.SetMoves(100);
    EXPECT_EQ(points.GetPointsFromRemainingMoves(), 0);
}

TEST(ScoreTest, AStarWantsMoreThanItsPoints) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const GoalDefinition goal(GoalType::Reach, PlayedLevel::Ball(1024), 1);
    const auto level = LevelDefinition::Deserialize(
        R"({"_levelData": {"_levelShooterData": {"_weightsPiecesBag": [1]}, "_levelStarsThresholds": [500, 1000, 2000]}})",
        "stars");
    ASSERT_TRUE(level);
    level->LevelData().LevelGoalsData().Goals() = {goal};
    level->LevelData().LevelLayout() = PlayedLevel::MakeLevel(1, {{goal}})->LevelData().LevelLayout();
    LevelsBasedGameplay& gameplay = game.Play(level);
    gameplay.SetMoves(100);  // no bonus

    struct Case {
        int score, stars;
    };
    auto& score = *ServiceLocator::GetService<GameScoreSystem>();
    for (const Case& test : {Case{500, 0}, {1000, 1}, {1001, 2}, {2001, 3}}) {
        score.GoOnWithScore(test.score);
        Broker::Publish(LevelStartedMessage{});
        Broker::Publish(AllLevelGoalsCompletedMessage{});
        EXPECT_EQ(score.StarsEarnedForLevel(), test.stars) << test.score;
    }
    EXPECT_EQ(score.GetStarPoints(5), 2000);
    Broker::Publish(LevelFinishedMessage{false, 1});
    EXPECT_EQ(score.StarsEarnedForLevel(), 0);
    EXPECT_EQ(PlayedLevel::Score(), 0);
}

// All that is earned is shown before the stars fill, and nothing is added to it later.
TEST(ScoreTest, TheChainThatWinsCountsForTheStars) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const GoalDefinition goal(GoalType::Reach, PlayedLevel::Ball(1024), 1);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(1, {{goal}}));
    level.SetMoves(0);
    for (int step = 0; step < 4; ++step) level.PiecesManager().ChainReactions().AddStepToChainReaction();
    EXPECT_EQ(PlayedLevel::Score(), 0) << "it may go on";
    level.GoalsSystem().DEBUG_ForceGameWin();
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::WinCelebration; });
    const int score = PlayedLevel::Score();
    EXPECT_GT(score, 0);
    game.PassSeconds(1);
    EXPECT_EQ(PlayedLevel::Score(), score);
    EXPECT_EQ(level.HudController().GetClearScoreScoreShown(), score);
}
