#include "shooter/simulator/PhysicsSimulator.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/physics/colliders/BoxCollider.h"
#include "engine/physics/colliders/SphereCollider.h"
#include "engine/scene/Scene.h"
#include "shooter/simulator/PhysicsSimulatorObject.h"
#include "shooter/simulator/PhysicsSimulatorTrajectoryObject.h"

namespace {
struct PhysicsSimulatorTest : testing::Test {
    PhysicsSimulatorTrajectoryObject& AddBall() {
        SceneObject& ball = SceneObject::Create("Ball");
        ball.SetActive(false);
        ball.SetPosition({0, 10, 0});
        ball.AddComponent<SphereCollider>();
        ball.AddComponent<RigidBody>().SetKinematic(true);
        auto& foretold = ball.AddComponent<PhysicsSimulatorTrajectoryObject>();
        ball.SetActive(true);
        return foretold;
    }
    static int CountBodies() {
        int count = 0;
        for (const auto& scene : Scene::All())
            for (const SceneObject* root : scene->Roots())
                count += !root->IsGone() && root->GetComponent<PhysicsSimulatorTrajectoryObject>();
        return count;
    }

    Engine engine{{.isHeadless = true}};
};
}  // namespace

TEST_F(PhysicsSimulatorTest, ForetellsAFallOntoAFloor) {
    SceneObject::Create("Simulator").AddComponent<PhysicsSimulator>();
    SceneObject& floor = SceneObject::Create("Floor");
    floor.AddComponent<BoxCollider>().SetSize({20, 2, 20});
    floor.AddComponent<PhysicsSimulatorObject>();
    PhysicsSimulatorTrajectoryObject& ball = AddBall();
    for (int i = 0; i < 5; ++i) engine.Frame(0.02);

    const std::vector<Vec3> way = ball.SimulatedPositions();
    ASSERT_EQ(way.size(), 20u);
    EXPECT_NEAR(way[0].y, 9.6f, 0.3f) << "0.1 s ahead";
    EXPECT_LT(way[4].y, way[3].y);
    for (const Vec3& place : way) EXPECT_GT(place.y, 1.2f) << "through the floor";
    EXPECT_NEAR(ball.Owner().Position().y, 10, 1e-3f) << "the ball itself waits";

    EXPECT_EQ(CountBodies(), 2);
    ball.Owner().Destroy();
    engine.Frame(0.02);
    engine.Frame(0.02);
    EXPECT_EQ(CountBodies(), 0);
}

TEST_F(PhysicsSimulatorTest, DoesNothingAlone) {
    const PhysicsSimulatorTrajectoryObject& ball = AddBall();
    engine.Frame(0.02);
    engine.Frame(0.02);
    EXPECT_TRUE(ball.SimulatedPositions().empty());
}
