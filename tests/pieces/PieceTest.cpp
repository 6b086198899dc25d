/*
 * Takes single pieces through launcher, fall, rest, hold and reuse, and checks state, physics and
 * looks at each stage. The first tests drive PieceLogic alone; the others use a ball on a real
 * board and let simulated time pass with Run. Two kinds of holds recur: reservations, released by
 * the same reason that took them, and properties, lent and taken back by owner. In both, the
 * earlier condition returns only when the last holder has let go.
 */
#include "pieces/Piece.h"

#include <gtest/gtest.h>

#include "core/util/SceneObjectUtils.h"
#include "engine/render/drawables/MeshRenderer.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PieceLimitRotationBehavior.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "tests/level/ServicesTest.h"

namespace {
struct PieceTest : ServicesTest {
    Board board;
    // Has to stay below board, since members are initialised in the order of their declaration and
    // the ball comes out of the board.
    Piece& ball = board.Add(3, {0, 2, 0});
};
using States = PieceLogic::States;
// Adds nothing to its base; the tests need only distinct owners to lend properties under.
struct Owner : PiecePropertyOwner {};
}  // namespace

TEST(PieceLogicTest, IsWhatItWasOnceTheLastReasonLetsGo) {
    const PieceDefinition definition(1, PieceValue(8, 1));
    PieceLogic logic(definition);
    logic.SetFalling();
    logic.Reserve("Moving");
    // The newest reason names the state, yet both must be released before the piece is free.
    logic.Reserve("Creating");
    EXPECT_EQ(logic.GetCurrentStateAsString(), "Creating");
    logic.UnReserve("Moving");
    logic.UnReserve("Moving");  // holds it no more
    EXPECT_EQ(logic.CurrentState(), States::RESERVED);
    logic.UnReserve("Creating");
    // The state from before the first reservation comes back, not a default one.
    EXPECT_EQ(logic.CurrentState(), States::FALLING_AFTER_SHOOT);
    // Releasing with no reservation left must not disturb the state.
    logic.UnReserve("Creating");
    EXPECT_EQ(logic.CurrentState(), States::FALLING_AFTER_SHOOT);

    logic.Reserve("Creating");
    // Eaten is set while the piece is still reserved, so the release that follows must not put the
    // remembered falling state over it.
    logic.SetEatenState();
    logic.UnReserve("Creating");
    EXPECT_TRUE(logic.IsEaten()) << "eaten at birth";
}

TEST(PieceLogicTest, NumbersOf2048NeverAct) {
    for (const int scale : {1, 2, 4}) {
        // Both numbers use the same scale, so the difference comes from 2048 being the top of its
        // scale, not from the tier: 1024 at scale 4 has a far higher tier than 2048 at scale 1 and
        // can still act.
        const PieceDefinition top(1, PieceValue(2048, scale)), below(2, PieceValue(1024, scale));
        EXPECT_FALSE(PieceLogic(top).CanAct());
        EXPECT_TRUE(PieceLogic(below).CanAct());
    }
}

TEST_F(PieceTest, FallsFromTheLauncherUntilItTouchesSomething) {
    ball.InShooter();
    EXPECT_TRUE(ball.PiecePhysics().RigidBody()->IsKinematic());
    EXPECT_EQ(ball.PiecePhysics().PieceCollider()->Collider()->Owner().Layer(), Layers::PIECE_SHOOTER_INT);
    ball.MoveTo({9, 5, 0});
    // The wall is at 3.5 and it is the ball's edge that stops there, so the centre stays half a
    // width short: a ball one unit wide would stop at 3.
    EXPECT_NEAR(ball.Owner().Position().x, 3.5f - ball.PieceScale().x / 2, 0.01f);

    ball.Shoot({0, -15, 0});
    EXPECT_EQ(ball.PiecePhysics().Velocity(), Vec3(0, -15, 0));
    // Shooting also moves the collider from the launcher's layer to that of ordinary pieces.
    EXPECT_EQ(ball.PiecePhysics().PieceCollider()->Collider()->Owner().Layer(), Layers::PIECE_INT);
    EXPECT_TRUE(ball.PieceLogic().IsFalling());
    Run(1);
    EXPECT_TRUE(ball.PieceLogic().IsIdle());
    // That it fell is remembered after it has come to rest.
    EXPECT_TRUE(ball.PieceLogic().WasFalling());
}

TEST_F(PieceTest, StaysInTheLauncherWhateverIsDoneWithIt) {
    ball.InShooter();
    ball.ReserveAndLockPhysics("Creating");
    // Releasing the lock must bring back the launcher's hold and not hand the ball to gravity, or
    // it would have dropped within the second.
    ball.UnReserveAndUnlockPhysics("Creating");
    Run(1);
    EXPECT_EQ(ball.Owner().Position(), Vec3(0, 2, 0));

    const auto surface = [](const Piece& piece) {
        return piece.PiecePhysics().PieceCollider()->Collider()->Material();
    };
    // The material is noted before the ball is destroyed, because the next piece may be the same
    // object used again and must not keep the launcher's surface.
    PhysicsMaterial* const smooth = surface(ball);
    board.manager.DestroyPiece(ball);
    EXPECT_NE(surface(board.Add(3, {0, 2, 0})), smooth) << "slides as the ball before did in the launcher";
}

TEST_F(PieceTest, NothingTouchesItWhileItIsHeld) {
    // Starts 1.5 above the held ball in the same column, so it can get below 1 only by passing
    // through.
    Piece& other = board.Add(3, {0, 3.5f, 0});
    ball.ReserveAndLockPhysics("Moving");
    Run(1);
    EXPECT_EQ(ball.Owner().Position(), Vec3(0, 2, 0));
    EXPECT_LT(other.Owner().Position().y, 1) << "fell through it";
    ball.UnReserveAndUnlockPhysics("Moving");
    Run(1);
    EXPECT_LT(ball.Owner().Position().y, 1.9f);
    EXPECT_TRUE(ball.PieceLogic().IsIdle());

    ball.InitForUi(UIType::Goal);
    // A reservation must not replace the interface state of the piece.
    ball.ReserveAndLockPhysics("Moving");
    EXPECT_TRUE(ball.IsUI());
}

TEST_F(PieceTest, WhatWasLentLastIsInForce) {
    PieceProperties properties;
    const Owner box, ice;
    PiecePhysics& physics = ball.PiecePhysics();
    const auto mass = [&](float value) { return std::make_unique<PiecePropertyPhysicMass>(physics, value); };
    // The mass at the bottom of the stack, which applies when nobody lends another.
    physics.SetPieceMass(1);
    properties.StackProperty(box, mass(2));
    properties.StackProperty(ice, mass(5));
    properties.StackProperty(box, std::make_unique<PiecePropertyKinematic>(physics));
    properties.StackProperty(ice, std::make_unique<PiecePropertyKinematic>(physics));
    EXPECT_EQ(physics.PieceMass(), 5);

    properties.UnstackAllProperties(ice);
    EXPECT_EQ(physics.PieceMass(), 2);
    EXPECT_TRUE(physics.RigidBody()->IsKinematic()) << "the box still holds it";
    // The ice holds nothing any more, so a second call must leave the box's mass alone.
    properties.UnstackAllProperties(ice);
    EXPECT_EQ(physics.PieceMass(), 2);
    properties.UnstackAllProperties(box);
    EXPECT_FALSE(physics.RigidBody()->IsKinematic());
    // Stays true after both owners have let go, while a kind that was never lent gives false.
    EXPECT_TRUE(properties.HasStackedProperty<PiecePropertyPhysicMass>());
    EXPECT_FALSE(properties.HasStackedProperty<PiecePropertyScale>());
}

TEST_F(PieceTest, TurnsOnlyAsFarAsItsPictureMay) {
    auto& limits = *ball.PieceBehaviors().GetPieceBehavior<PieceLimitRotationBehavior>();
    RotationPieceData data(0, 0, 20);
    ReadFields(data, json::object{{"_applyLimits", true}});
    limits.SetLimitRotationPieceData(data);
    // At 9 radians a second, 0.3 seconds would turn a free ball by about 155 degrees, far past the
    // limit of 20. The remainder folds angles into -180 to 180, so 340 reads as -20 and counts as
    // 20. Only the position is reset, so the second spin starts from the angle where the first one
    // ended.
    const auto angleAfterSpin = [&] {
        ball.PiecePhysics().SetPosition({0, 5, 0});
        ball.PiecePhysics().RigidBody()->SetAngularVelocity({0, 0, 9});
        Run(0.3);
        return std::abs(std::remainder(EulerAngles(ball.Owner().Rotation()).z, 360.f));
    };
    EXPECT_NEAR(angleAfterSpin(), 20, 0.5f);
    limits.DisableJoint();
    EXPECT_GT(angleAfterSpin(), 60);
}

TEST_F(PieceTest, LightGoesWithThePieceThatHadIt) {
    // A piece with no child called highlight counts as unlit; otherwise the renderer of the first
    // one found decides.
    const auto isLit = [](const Piece& piece) {
        std::vector<SceneObject*> lights;
        SceneObjectUtils::FindAllChildRecursive(piece.Owner(), "highlight", lights);
        return !lights.empty() && lights[0]->GetComponent<MeshRenderer>()->IsLive();
    };
    ball.ActivateHighlight(Assets::Get<Material>("materials/highlight"));
    EXPECT_TRUE(isLit(ball));
    board.manager.DestroyPiece(ball);
    EXPECT_FALSE(isLit(board.Add(3, {0, 2, 0})));
}

TEST_F(PieceTest, LooksAfterTheLastComeAgain) {
    const PiecesRenderData& looks =
        ServiceLocator::GetService<GameSettings>()->GameData().PiecesSkinData().PiecesRenderData();
    // Only the particle colour is compared, as a sign of which entry was picked.
    const auto colorOf = [&](int value, int scale) {
        return looks.GetRenderData(PieceValue(value, scale)).ParticlesColor().ToHex();
    };
    EXPECT_EQ(colorOf(4, 2), colorOf(4, 1));  // the first past the end takes the second entry
    EXPECT_EQ(colorOf(4, 3), colorOf(2, 1));
    // The same digits at another scale are another tier, 11 against 21, and must look different.
    EXPECT_NE(colorOf(2048, 1), colorOf(2048, 2));
    EXPECT_NE(colorOf(2048, 1), colorOf(2, 1));
}
