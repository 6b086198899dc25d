#include "shooter/launcher/Shooter.h"

#include <gtest/gtest.h>

#include "boosters/prelevel/PrelevelBoostersSystem.h"
#include "core/messages/GameplayMessages.h"
#include "engine/physics/Contact.h"
#include "engine/render/drawables/TrailRenderer.h"
#include "engine/streams/Broker.h"
#include "engine/ui/CanvasGroup.h"
#include "level/data/format/LevelData.h"
#include "level/flow/LevelSnapshot.h"
#include "pieces/looks/PieceRenderer.h"
#include "tests/level/ServicesTest.h"

using namespace GlobalGameMessages::GameplayMessages;

namespace {
// A launcher above a room with real balls.
struct ShooterTest : ServicesTest {
    void Begin(int moves, int lastTier = 3) {
        LevelData level;
        level.OverrideMoves(moves);
        level.LevelShooterData() = LevelShooterData(1, std::vector<int>(lastTier, 1));
        Assets::Get<LevelSnapshot>("level/LevelSnapshot")->SetNewLevelData(level, "test", false);
        launcher.Init(board.manager);
        launcher.EnableAfterPresentation();
    }
    bool ShootWhenReady() {
        for (int i = 0; i < 100 && !launcher.CanDoAction(); ++i) Run(0.02);
        return launcher.Shoot();
    }
    int Held() const { return int(launcher.CurrentPieces().size()); }
    std::vector<int> Tiers() const {
        std::vector<int> tiers;
        for (int i = 0; i < Held(); ++i) tiers.push_back(launcher.GetTierOfPieceInShooter(i));
        return tiers;
    }

    Board board;
    Shooter& launcher = *Assets::Get<Template>("level/Launcher")->Instantiate(&board.root).GetComponent<Shooter>();
};
}  // namespace

TEST_F(ShooterTest, FillsItsQueueAfterTheFirstShot) {
    Begin(20);
    EXPECT_FALSE(launcher.Shoot()) << "the ball is still on its way";
    Run(1);
    EXPECT_EQ(Held(), 2);

    std::vector<int> spent;
    const Subscription moves = Broker::On<MoveSpentInGameplay>().Subscribe(
        [&spent](const MoveSpentInGameplay& message) { spent.push_back(message.totalMovesSpent); });
    const Ref<Piece> loaded = launcher.CurrentPieces().front();
    const std::vector<int> before = Tiers();
    ASSERT_TRUE(ShootWhenReady());
    EXPECT_FALSE(launcher.Shoot()) << "one at a time";
    EXPECT_TRUE(loaded->PieceLogic().IsFalling());
    Run(1);
    EXPECT_EQ(Held(), 5);
    EXPECT_EQ(Tiers().front(), before[1]) << "the next one moves up";
    EXPECT_EQ(spent, std::vector<int>{1});
    EXPECT_TRUE(loaded->PieceLogic().IsIdle()) << "it lies on the board";
    EXPECT_LT(loaded->Owner().Position().y, 1);
}

TEST_F(ShooterTest, HoldsNoMoreBallsThanMoves) {
    Begin(3);
    for (const int left : {2, 1, 0}) {
        ASSERT_TRUE(ShootWhenReady());
        Run(1.5);
        EXPECT_EQ(Held(), left);
    }
    EXPECT_FALSE(launcher.Shoot());
}

// The menu hides the launcher just when the next balls are due, or on their way.
TEST_F(ShooterTest, IsItselfAgainAfterItWasHidden) {
    Begin(20);
    for (int shot = 0; shot < 4; ++shot) {
        ASSERT_TRUE(ShootWhenReady()) << shot;
        Run(0.1 * shot);
        bool isHidden = false;
        launcher.Hide([&isHidden] { isHidden = true; });
        Run(1);
        EXPECT_TRUE(isHidden);
        EXPECT_FALSE(launcher.Shoot());
        launcher.Show();
        Run(1);
        EXPECT_EQ(Held(), 5);
        EXPECT_TRUE(launcher.CanDoAction());
        EXPECT_EQ(board.root.Find("Launcher/Slide/AimingLine/Line")->GetComponent<CanvasGroup>()->alpha, 1);
    }
}

TEST_F(ShooterTest, SlidesWithinTheWalls) {
    Begin(20);
    Run(1);
    for (const float side : {-1.f, 1.f}) {
        for (int i = 0; i < 10; ++i) launcher.Move({side, 0, 0});
        const Piece& loaded = *launcher.CurrentPieces().front();
        EXPECT_NEAR(launcher.CurrentPiecePosition().x, side * (3.5f - loaded.PieceScale().x / 2), 0.01f);
        Run(0.04);
        EXPECT_NEAR(launcher.CurrentPieces()[1]->Owner().Position().x, launcher.CurrentPiecePosition().x, 0.001f)
            << "the queue comes along";
    }

    // Who rubs the finger to and fro after a shot takes all balls along, also the one on its way into the cup.
    ASSERT_TRUE(launcher.Shoot());
    for (int frame = 0; frame < 40; ++frame) {
        launcher.Move({frame % 2 ? 6 : -6, 0, 0});
        Run(0.02);
        for (const Ref<Piece>& ball : launcher.CurrentPieces())
            ASSERT_NEAR(ball->Owner().Position().x, board.root.Find("Launcher/Slide")->Position().x, 0.001f) << frame;
    }
    Run(0.5);

    // It ends where the launcher has gone.
    const float before = launcher.CurrentPiecePosition().x;
    ASSERT_TRUE(launcher.Shoot());
    Run(0.3);
    launcher.Move({-2, 0, 0});
    Run(1);
    EXPECT_NEAR(launcher.CurrentPiecePosition().x, before - 2, 0.01f);
    EXPECT_TRUE(launcher.CanDoAction());
}

TEST_F(ShooterTest, ShowsWhereTheBallWillTouch) {
    board.Add(6, {0.3f, 0.6f, 0});
    Begin(20);
    Run(2);
    for (const float x : {-2.f, 0.f, 0.5f}) {
        launcher.Move({x - launcher.CurrentPiecePosition().x, 0, 0});
        Run(0.04);
        const Vec3 ghost = board.root.Find("Launcher/Slide/AimingLine/Ghost")->Position();
        Piece& loaded = *launcher.CurrentPieces().front();
        std::optional<Vec3> touched;
        loaded.PiecePhysics().OnCollision.push_back([&touched](const Contact& contact) {
            if (!touched) touched = contact.points.front();
        });
        ASSERT_TRUE(ShootWhenReady());
        Run(1);
        ASSERT_TRUE(touched);
        EXPECT_NEAR(glm::distance(*touched, ghost), loaded.PieceScale().x / 2, 0.1f) << "on the ghost's rim";
        board.manager.DestroyPiece(loaded);
    }
}

TEST_F(ShooterTest, ChangesItsBalls) {
    Begin(20, 1);
    Run(1);
    launcher.ChangePieceInShooter(4);
    launcher.ChangePieceInQueue(7);
    EXPECT_EQ(Tiers(), (std::vector<int>{4, 7}));
    EXPECT_EQ(launcher.GetTierOfPieceInShooter(2), -1);
    launcher.ChangePieceInShooterRandom();
    EXPECT_EQ(Tiers(), (std::vector<int>{1, 7}));
    launcher.ChangePieceInShooterRandom();
    EXPECT_EQ(Tiers(), (std::vector<int>{2, 7})) << "the bag holds nothing else, so it takes twice the tier";
    EXPECT_TRUE(ShootWhenReady());
}

TEST_F(ShooterTest, NoPowerUpIsLostWithABallThatIsReplaced) {
    auto& boosters = *ServiceLocator::GetService<PrelevelBoostersSystem>();
    for (const auto type : {PreLevelBoosterType::Star, PreLevelBoosterType::Dynamite})
        boosters.ActivatePreLevelBooster(type, 1);
    Begin(20);
    Run(1);
    ASSERT_FALSE(boosters.AreSelectedBoosters()) << "both balls are power-ups";
    launcher.ChangePieceInShooterRandom();
    EXPECT_TRUE(launcher.CurrentPieces().front()->IsPowerUp());
    EXPECT_FALSE(boosters.AreSelectedBoosters());
    launcher.ModifyCurrentShooterPiece(PreLevelBoosterType::Firework);
    EXPECT_TRUE(launcher.CurrentPieces()[1]->PieceDefinition().HasLayer(PieceLayerTypes::Firework));
    EXPECT_TRUE(boosters.AreSelectedBoosters()) << "the one that made way comes with the next ball";
}

TEST_F(ShooterTest, BeginsAnewAfterARetry) {
    Begin(20);
    ASSERT_TRUE(ShootWhenReady());
    Run(0.1);
    launcher.ModifyCurrentShooterPiece(PreLevelBoosterType::Star);
    launcher.Move({1, 0, 0});
    board.manager.ResetGameplayLayout();  // takes the launcher's balls as well
    launcher.Reset();
    Run(1);
    EXPECT_EQ(Held(), 0) << "no refill comes from before";
    launcher.EnableAfterPresentation();
    Run(1);
    launcher.ChangePieceInShooterRandom();
    EXPECT_FALSE(launcher.CurrentPieces().front()->IsPowerUp()) << "that was for the last attempt";
    EXPECT_TRUE(ShootWhenReady());
}

TEST_F(ShooterTest, ABallThatIsUsedAgainOnTheBoardHasNoTrail) {
    const auto emits = [](const Piece& ball) { return ball.PieceRenderer().TrailRenderer()->IsEmitting(); };
    Begin(20);
    Run(1);
    EXPECT_TRUE(emits(*launcher.CurrentPieces().front()));
    board.manager.ResetGameplayLayout();
    const Piece& ball = board.manager.CreateNoNotifiedPiece(Board::Ball(2), {0, 3, 0});
    Run(0.1);
    EXPECT_FALSE(emits(ball));
}

TEST_F(ShooterTest, EveryBallHasItsTrail) {
    Begin(20);
    for (int shot = 0; shot < 3; ++shot) {
        Run(1);
        const Ref<Piece> ball = launcher.CurrentPieces().front();
        ASSERT_TRUE(ShootWhenReady());
        Run(0.1);
        EXPECT_EQ(ball->PieceRenderer().TrailRenderer()->widthMultiplier, ball->PieceScale().x);
    }
}
