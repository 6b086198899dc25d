/*
 * Checks that bodies moved in steps of physics are drawn evenly at sixty frames a second. While a
 * SmoothMotion exists, positions read as they are to be drawn; once it is gone, the stepped ones
 * are back. DrawnX opens such a scope for a single reading, and the tests compare that with
 * earlier readings or with what is read outside.
 */
#include "engine/physics/SmoothMotion.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/colliders/SphereCollider.h"

namespace {
struct SmoothMotionTest : testing::Test {
    Engine engine{{.isHeadless = true, .seed = 1}};
    // Members are made in this order: the ball needs its parent, and the label needs the ball.
    SceneObject& parent = SceneObject::Create("board");
    RigidBody& ball = AddBall();
    SceneObject& label = SceneObject::Create("label", &ball.Owner());

    RigidBody& AddBall() {
        SceneObject& object = SceneObject::Create("ball", &parent);
        object.AddComponent<SphereCollider>();
        auto& body = object.AddComponent<RigidBody>();
        body.SetUsesGravity(false);
        // 6 a second is 0.1 for each of sixty frames, the distance expected below.
        body.SetVelocity({6, 0, 0});
        return body;
    }
    void Frame() { engine.Frame(1 / 60.0); }
    static float DrawnX(const SceneObject& object) {
        const SmoothMotion smooth;
        return object.Position().x;
    }
};

// Fifty steps a second, sixty pictures.
TEST_F(SmoothMotionTest, ASteadyBallIsDrawnAtEvenDistances) {
    label.SetLocalPosition({1, 0, 0});
    for (int i = 0; i < 3; ++i) Frame();
    for (int i = 0; i < 120; ++i) {
        const float before = DrawnX(ball.Owner());
        parent.SetPosition({0, i % 2 ? 0.1f : 0, 0});  // a shaken board is no new place for its balls
        Frame();
        ASSERT_NEAR(DrawnX(ball.Owner()) - before, 0.1f, 1e-3f) << "frame " << i;
        ASSERT_NEAR(DrawnX(label), DrawnX(ball.Owner()) + 1, 1e-4f);
    }
}

// As a new ball is, while its picture spins.
TEST_F(SmoothMotionTest, WhatIsHeldUprightMovesOnEvenly) {
    for (int i = 0; i < 60; ++i) {
        const float before = DrawnX(ball.Owner());
        ball.SetAngularVelocity({0, 0, 5});
        Frame();
        // Turned by hand after the step. This must not count as putting the ball elsewhere, or it
        // would be drawn unevenly.
        ball.Owner().SetRotation(kNoRotation);
        const SmoothMotion smooth;
        if (i > 2) ASSERT_NEAR(ball.Owner().Position().x - before, 0.1f, 1e-3f) << "frame " << i;
        ASSERT_EQ(ball.Owner().Rotation(), kNoRotation);
    }
}

TEST_F(SmoothMotionTest, NobodyElseSeesIt) {
    for (int i = 0; i < 4; ++i) Frame();
    const auto look = [&] {
        return std::tuple(ball.Owner().Position(), label.Position(), ball.Owner().Moves(), label.Moves());
    };
    const auto before = look();
    // The drawn place lags behind the stepped one, and the ball moves towards larger x.
    EXPECT_LT(DrawnX(ball.Owner()), ball.Owner().Position().x);
    EXPECT_EQ(look(), before);
}

TEST_F(SmoothMotionTest, WhatIsPlacedOrNewOrAtRestIsDrawnWhereItIs) {
    for (int i = 0; i < 4; ++i) Frame();
    ball.Owner().SetPosition({-20, 0, 0});
    EXPECT_EQ(DrawnX(ball.Owner()), -20);
    Frame();
    // A frame of 1/60 second holds at most one step, which carries the ball 6 * 0.02 = 0.12.
    EXPECT_NEAR(DrawnX(ball.Owner()), -20, 0.13f);  // it didn't fly there

    const RigidBody& other = AddBall();
    EXPECT_EQ(DrawnX(other.Owner()), 0);

    ball.Owner().Destroy();
    other.Owner().Destroy();
    // Two frames last 0.033 seconds, enough for at least one step, after which the destroyed balls
    // must be off the list.
    Frame();
    Frame();
    EXPECT_TRUE(PhysicsWorld::Main().Moving().empty());
}
}  // namespace
