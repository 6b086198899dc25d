#include "engine/render/drawables/MeshRenderer.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/eaters/BallEaterDefs.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "tests/level/PlayedLevel.h"

namespace {
struct BallEatersTest : testing::Test {
    TemporaryFolder folder;
    PlayedLevel game{folder.path};

    template <class Definition>
    static PieceDefinition Eater(std::vector<int> values, const Vec3& position) {
        PieceDefinition piece(-1);
        auto& eater = piece.AddLayerDef<Definition>();
        for (const int value : values) eater.BallsToEat().emplace_back(value, 1);
        piece.SetPosition(position);
        return piece;
    }
    static GoalDefinition Reach(int value, int amount) { return {GoalType::Reach, PlayedLevel::Ball(value), amount}; }

    static PiecesManager& Pieces() { return PlayedLevel::Gameplay().PiecesManager(); }
    static Piece* Find(PieceLayerTypes kind) {
        return Pieces().PieceFinder().FindFirst(
            [kind](const Piece& piece) { return piece.PieceDefinition().HasLayer(kind); });
    }
    // As if two balls of half its number had merged there.
    static Ref<Piece> Make(int value, const Vec3& position) {
        Piece& half = Pieces().CreateNoNotifiedPiece(PlayedLevel::Ball(value / 2), position);
        const Ref<Piece> made = Pieces().CreateUpgradedAnimatedBallWithNoDamage(half, {-1, 0, 0});
        Pieces().DestroyPiece(half);
        return made;
    }
    bool IsQuiet() {
        return game.PassUntil([] { return Pieces().PieceFinder().AreAllPiecesReadyToCompleteLevel(); }, 5);
    }
};
}  // namespace

TEST_F(BallEatersTest, APigEatsItsNumbersOneAfterTheOther) {
    game.Play(PlayedLevel::MakeLevel(20, {{Reach(8, 5)}}, {Eater<PieceLayerPigDef>({8, 16}, {0, 0.6f, 0})}));
    const Ref<Piece> early = Make(16, {-3, 1, 0}), eaten = Make(8, {-1.5f, 1, 0});
    Make(8, {2, 1, 0});
    EXPECT_TRUE(eaten->PieceLogic().IsEaten());
    EXPECT_TRUE(IsQuiet());
    EXPECT_FALSE(eaten);
    EXPECT_TRUE(early) << "it isn't the turn of that one";
    EXPECT_EQ(PlayedLevel::Gameplay().GoalsSystem().CurrentGoals().front().Amount(), 4)
        << "only the second one, for which the mouth was full, counts for the goal";
    EXPECT_TRUE(Find(PieceLayerTypes::Pig));
    Make(16, {3, 1, 0});
    EXPECT_TRUE(IsQuiet());
    EXPECT_FALSE(Find(PieceLayerTypes::Pig));
}

TEST_F(BallEatersTest, APigInIceIsFedOnceItIsFree) {
    PieceDefinition frozen = Eater<PieceLayerPigDef>({8}, {0, 0.6f, 0});
    frozen.AddLayerDef<PieceLayerIceDef>();
    game.Play(PlayedLevel::MakeLevel(20, {{Reach(64, 1)}}, {frozen}));
    const Ref<Piece> early = Make(8, {-2, 1, 0});
    EXPECT_FALSE(early->PieceLogic().IsEaten());
    Find(PieceLayerTypes::Pig)->ReceiveTrigger(TriggerTypes::BoosterHammer);
    game.PassSeconds(0.5);
    EXPECT_TRUE(Make(8, {2, 1, 0})->PieceLogic().IsEaten());
    EXPECT_TRUE(IsQuiet());
    EXPECT_FALSE(Find(PieceLayerTypes::Pig));
}

TEST_F(BallEatersTest, ALockThatIsHammeredAwayTakesItsBallWithIt) {
    game.Play(PlayedLevel::MakeLevel(20, {{Reach(64, 1)}}, {Eater<PieceLayerBallEaterDef>({8}, {0, 0.6f, 0})}));
    const Ref<Piece> ball = Make(8, {2, 1, 0});
    game.PassSeconds(0.4);
    EXPECT_TRUE(ball);
    Find(PieceLayerTypes::Lock)->ReceiveTrigger(TriggerTypes::BoosterHammer);
    EXPECT_TRUE(IsQuiet());
    EXPECT_FALSE(ball || Find(PieceLayerTypes::Lock));
}

TEST_F(BallEatersTest, ALockThatWantsNothingShowsNoBallsOfTheOneBefore) {
    const auto following = [] {
        return std::ranges::count_if(
            Find(PieceLayerTypes::Lock)->Owner().GetComponentsWithin<MeshRenderer>(),
            [](const MeshRenderer* part) { return part->IsLive() && part->Owner().Name().starts_with("Next"); });
    };
    PieceDefinition lock = Eater<PieceLayerBallEaterDef>({8, 16, 32}, {0, 0.6f, 0});
    game.Play(PlayedLevel::MakeLevel(20, {{Reach(64, 1)}}, {lock}));
    EXPECT_EQ(following(), 2);
    Pieces().DestroyPiece(*Find(PieceLayerTypes::Lock));
    game.PassSeconds(0.5);
    lock.RemoveAllLayerDefs();
    lock.AddLayerDef<PieceLayerBallEaterDef>().SetAsRoomLock(true);
    Pieces().CreateNoNotifiedPiece(lock, {0, 0.6f, 0});
    EXPECT_EQ(following(), 0);
}

TEST_F(BallEatersTest, APresentTurnsBallsIntoPowerUps) {
    game.Play(PlayedLevel::MakeLevel(20, {{Reach(64, 1)}},
                                     {Eater<PieceLayerPresentBoxDef>({4, 8}, {0, 0.6f, 0}),
                                      PlayedLevel::Ball(2, {-3, 0.5f, 0}), PlayedLevel::Ball(16, {3, 0.5f, 0})}));
    Make(4, {1, 1, 0});
    EXPECT_TRUE(IsQuiet());
    EXPECT_TRUE(Find(PieceLayerTypes::PresentBox));
    Make(8, {1, 1, 0});
    game.PassUntil([] { return !Find(PieceLayerTypes::PresentBox); }, 5);
    game.PassUntil([] { return !Pieces().PieceFinder().GetPowerups().empty(); }, 5);
    EXPECT_TRUE(IsQuiet());
}

TEST_F(BallEatersTest, ALockOfTheNextRoomWaitsForItsTurn) {
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(20, {{Reach(8, 1)}, {Reach(8, 1)}, {Reach(64, 1)}}));
    const auto locks = [] { return Pieces().PieceFinder().GetPiecesWithLayer(PieceLayerTypes::Lock).size(); };
    for (int room = 0; room < 2; ++room) {
        EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), room);
        EXPECT_EQ(locks(), 1u);
        const Ref<Piece> first = Make(8, {2, 1 - 25 * float(room), 0}), second = Make(8, {-2, 1 - 25 * float(room), 0});
        EXPECT_TRUE(first->PieceLogic().IsEaten());
        EXPECT_FALSE(second->PieceLogic().IsEaten());
        game.PassUntil([&] { return level.CurrentLevel()->CurrentBoardPartIndex() == room + 1; }, 5);
        game.PassUntil([&] { return level.Shooter().CanDoAction(); }, 8);
    }
    EXPECT_EQ(locks(), 0u);
}

// Each lock asks for the goals of its own room: the first eats as many balls, the second waits until they are done.
TEST_F(BallEatersTest, RoomsMayHaveBothKindsOfLocks) {
    const PieceDefinition box = PlayedLevel::With<PieceLayerBoxDef>();
    PieceDefinition placed = box;
    placed.SetPosition({3, 0.5f - 25, 0});
    LevelsBasedGameplay& level =
        game.Play(PlayedLevel::MakeLevel(20, {{Reach(8, 2)}, {{GoalType::Collect, box, 1}}, {Reach(64, 1)}}, {placed}));
    const auto hasComeTo = [&](int room) {
        return game.PassUntil(
            [&] { return level.CurrentLevel()->CurrentBoardPartIndex() == room && level.Shooter().CanDoAction(); }, 8);
    };
    const auto left = [&level] { return level.GoalsSystem().CurrentGoals().front().Amount(); };

    EXPECT_EQ(left(), 2);
    Make(8, {2, 1, 0});
    EXPECT_TRUE(IsQuiet());
    EXPECT_EQ(left(), 1);
    EXPECT_EQ(level.CurrentLevel()->CurrentBoardPartIndex(), 0);
    Make(8, {2, 1, 0});
    ASSERT_TRUE(hasComeTo(1));
    Pieces().DestroyPiece(*Find(PieceLayerTypes::Box));
    ASSERT_TRUE(hasComeTo(2));
    Make(64, {2, 1 - 50, 0});
    game.PassUntil([] { return PlayedLevel::State() == GameplayState::WinCelebration; }, 5);
}

TEST_F(BallEatersTest, ARetryInTheMidstOfItAllBeginsAnew) {
    const auto powerUp = [](PieceDefinition ball, PieceLayerTypes kind) {
        ball.RemoveAllLayerDefs();
        ball.AddLayerDef(PieceLayerDefsFactory::CreatePieceLayerDef(kind));
        return ball;
    };
    LevelsBasedGameplay& level = game.Play(PlayedLevel::MakeLevel(
        20, {{Reach(64, 1)}},
        {Eater<PieceLayerPigDef>({8, 8}, {-3, 0.6f, 0}), Eater<PieceLayerPresentBoxDef>({4}, {-1.8f, 0.6f, 0}),
         Eater<PieceLayerBallEaterDef>({2}, {-0.6f, 0.6f, 0}),
         powerUp(PlayedLevel::Ball(16, {1.5f, 0.6f, 0}), PieceLayerTypes::Dynamite),
         powerUp(PlayedLevel::Ball(32, {3, 0.6f, 0}), PieceLayerTypes::Star)}));
    const std::size_t pieces = Pieces().GameplayPieces().size();
    for (const double moment : {0.05, 0.35, 0.6, 0.8, 1.0, 1.3, 1.7}) {
        Make(8, {-2, 3, 0}), Make(4, {0, 3, 0});
        for (const PieceLayerTypes kind : {PieceLayerTypes::Dynamite, PieceLayerTypes::Star})
            Find(kind)->ReceiveTrigger(TriggerTypes::Active);
        game.PassSeconds(moment);
        level.RetryLevel(false);
        game.PassUntilPlayed();
        EXPECT_TRUE(IsQuiet()) << "after " << moment << " s";
        EXPECT_EQ(Pieces().GameplayPieces().size(), pieces) << "after " << moment << " s";
    }
}
