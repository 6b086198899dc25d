/*
 * Fires cannons in made-up levels and follows their projectiles, which are objects of their own in
 * the world. A hit costs the cannon health and starts a shot that goes through everything in its
 * line, and until the shot is gone the level can't complete. The other tests cover turning between
 * shots and shots that are in the air when the game is reloaded.
 */
#include "engine/scene/World.h"
#include "game/boot/GameLoadingSystem.h"
#include "layers/blockers/cannons/CannonProjectile.h"
#include "tests/layers/PiecesInPlayTest.h"

namespace {
struct CannonTest : PiecesInPlayTest {
    static std::size_t Flying() { return World::FindAll<CannonProjectile>().size(); }
};
}  // namespace

TEST_F(CannonTest, EachHitIsAShotThroughAllThatStandsThere) {
    for (const std::string cannon :
         {R"(Cannon{"_health":2,"_rotation":-90})", R"(PhysicsCannon{"_health":2,"_initialRotation":-90})"}) {
        // The cannon is piece 1 and fires to the right at a height of 0.5, through boxes 2 and 3.
        // Box 4 stands at a height of 3, above the line.
        Play("at -3 0.5 " + cannon + "\nat 0 0.5 Box3\nat 2 0.5 Box3\nat 0 3 Box3");
        EXPECT_TRUE(Hit(1));
        Hit(1);
        EXPECT_EQ(Health(1), 1) << "it fires already";
        game->PassSeconds(0.8);
        EXPECT_TRUE(Find(1)->PieceLogic().IsIdle());
        EXPECT_EQ(Flying(), 1u);
        EXPECT_FALSE(Finder().AreAllPiecesReadyToCompleteLevel()) << "the shot may still win it";
        game->PassUntil([] { return Flying() == 0; });
        EXPECT_TRUE(Finder().AreAllPiecesReadyToCompleteLevel());
        EXPECT_EQ(Health(2), 2);
        EXPECT_EQ(Health(3), 2);
        EXPECT_EQ(Health(4), 3) << "out of its way";

        // The 5 goes along with the hammer and is more than the health of 1 that is left. The
        // cannon is destroyed but still fires, which takes box 2 from 2 to 1.
        const int hard[] = {5};
        Find(1)->ReceiveTrigger(TriggerTypes::BoosterHammer, hard);
        game->PassUntil([] { return !Find(1); }, 2);
        game->PassUntil([] { return Flying() == 0; });
        EXPECT_EQ(Health(2), 1) << "its last shot";
    }
}

// What it makes of a ball stands where that was.
TEST_F(CannonTest, ABallInTheWayBecomesTheNextOnce) {
    Play("at -3 0.5 Cannon{\"_rotation\":-90}\nat 0 0.5 8\nat 3 0.5 Box3");
    Hit(1);
    // The box stands behind the ball, so once it has lost health the shot has passed the ball too.
    // The 8 must then be 16, not 32.
    game->PassUntil([] { return Health(3) == 2; });
    const Piece* ball =
        Finder().FindFirst([](const Piece& piece) { return piece.IsBall() && !piece.PieceLogic().IsInShooter(); });
    EXPECT_EQ(ball->Value().PieceValueInScale(), 16);
}

TEST_F(CannonTest, TurnsAfterEveryFewShots) {
    // A jump of -90 with two turns to wait gives 0, 270, 270, 180: every second shot turns the
    // barrel. With ping-pong it goes to 90 and back to 0.
    struct {
        std::string turns;
        std::vector<float> angles;  // after each shot of the player
    } const cases[] = {
        {R"({"_rotationJumpAfterTurn":50})", {50, 100, 150}},
        {R"({"_rotationJumpAfterTurn":-90,"_turnsToWaitBeforeTurn":2})", {0, 270, 270, 180}},
        {R"({"_rotationJumpAfterTurn":90,"_pingPong":true})", {90, 0, 90, 0}},
    };
    for (const auto& [turns, angles] : cases) {
        Play(R"(at 0 0.5 Cannon{"_turnBasedRotationParams":)" + turns + "}");
        const SceneObject* barrel = Find(1)->PieceRenderer().Owner().Find("Look/Body/Upright/Barrel");
        for (const float angle : angles) {
            Find(1)->ReceiveTrigger(TriggerTypes::TurnBased);
            game->PassSeconds(1.2);
            // The remainder brings the difference into the range from -180 to 180, so that -90 and
            // 270, or 0 and 360, count as the same angle.
            EXPECT_NEAR(std::remainder(EulerAngles(barrel->Rotation()).z - angle, 360), 0, 0.01f) << turns;
        }
    }
}

TEST_F(CannonTest, AShotEndsWithTheLevelThatTheGameLeaves) {
    Play("at -3 0.5 Cannon{\"_rotation\":-90}\nat 3 0.5 Box3");
    Hit(1);
    game->PassSeconds(0.5);
    EXPECT_EQ(Flying(), 1u);
    ServiceLocator::GetService<GameLoadingSystem>()->ReloadGame(EInitialState::GamePlay);
    game->PassSeconds(3);
    EXPECT_EQ(Flying(), 0u);
}
