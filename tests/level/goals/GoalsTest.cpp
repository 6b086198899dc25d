#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "tests/level/PlayedLevel.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
using Boxed = PieceLayerBoxDef;
using Iced = PieceLayerIceDef;

PieceDefinition Ball(int value) { return PlayedLevel::Ball(value, {0, 1, 0}); }
GoalDefinition Collect(const PieceDefinition& piece, int amount) { return {GoalType::Collect, piece, amount}; }
GoalDefinition Reach(const PieceDefinition& piece, int amount) { return {GoalType::Reach, piece, amount}; }
}  // namespace

// Each case plays with the same open goals, and says which of them a piece counts for.
TEST(GoalsTest, EveryPieceCountsForTheFirstOpenGoalThatWantsIt) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    const std::vector<GoalDefinition> goals{Reach(Ball(64), 1), Reach(Ball(64), 5),
                                            Collect(PlayedLevel::With<Boxed>(), 5),
                                            Collect(PlayedLevel::With<Iced>(Ball(2)), 5)};
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(30, {goals}));
    PiecesManager& pieces = level.PiecesManager();
    const auto left = [&] {
        std::vector<int> amounts;
        for (const GoalDefinition& goal : level.GoalsSystem().CurrentGoals()) amounts.push_back(goal.Amount());
        return amounts;
    };
    const auto create = [&](const PieceValue& value) {
        PieceDefinition ball(-1, value);
        ball.AddLayerDef<PieceLayerMergeDef>();
        Broker::Publish(PieceCreatedMessage{pieces.CreateNoNotifiedPiece(ball, {0, 5, 0})});
    };
    const auto destroy = [&](const PieceDefinition& piece) {
        pieces.DestroyPiece(pieces.CreateNoNotifiedPiece(piece, {2, 5, 0}));
    };
    int unclaimed2048 = 0;
    const Subscription listener = Broker::On<Piece2048Created>().Subscribe([&] { ++unclaimed2048; });

    create({32, 1});
    EXPECT_EQ(left(), (std::vector{1, 5, 5, 5}));
    create({64, 1});
    EXPECT_EQ(left(), (std::vector{0, 5, 5, 5}));
    create({64, 2});  // 64K will do
    EXPECT_EQ(left(), (std::vector{0, 4, 5, 5}));
    create({2048, 2});
    EXPECT_EQ(unclaimed2048, 1);

    destroy(Ball(64));
    EXPECT_EQ(left(), (std::vector{0, 4, 5, 5}));
    EXPECT_TRUE(level.GoalsSystem().HaveGoalAnimationsRunning());
    EXPECT_EQ(level.LevelSnapshot().RemainingGoals().Get(), 3);
}

TEST(GoalsTest, TheLastGoalWinsOnceItsPieceHasArrived) {
    const TemporaryFolder folder;
    PlayedLevel game(folder.path);
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(30, {{Reach(Ball(8), 1)}}));
    PieceDefinition ball = Ball(8);
    Broker::Publish(PieceCreatedMessage{level.PiecesManager().CreateNoNotifiedPiece(ball, {0, 5, 0})});
    EXPECT_EQ(level.GoalsSystem().CurrentGoals().front().Amount(), 0);
    EXPECT_FALSE(level.GoalsSystem().HaveWon());
    game.PassUntil([] { return PlayedLevel::State() != GameplayState::Playing; }, 5);
    EXPECT_EQ(PlayedLevel::State(), GameplayState::WinCelebration);
}
