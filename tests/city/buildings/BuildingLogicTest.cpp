/*
 * Checks that houses own visuals only while the camera sees them, and that the visuals wander from
 * house to house. Each BuildingLogic is built on one shared factory; moving the camera and running
 * a few frames makes houses give up or receive their looks. The town hall is the exception and
 * stays active out of sight.
 */
#include "city/buildings/BuildingLogic.h"

#include <gtest/gtest.h>

#include "city/buildings/BuildingFactory.h"
#include "city/buildings/BuildingSettings.h"
#include "city/buildings/BuildingVisuals.h"
#include "engine/Engine.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"

namespace {
// A street of houses under a camera that looks straight down on a few of them.
struct BuildingLogicTest : testing::Test {
    void SetUp() override {
        camera.Owner().SetTag("MainCamera");
        camera.isOrthographic = true;
        LookAt(0);
    }
    // Moves the camera along the street and runs four frames, so that visibility and loading have
    // time to follow before a test looks.
    void LookAt(float x) {
        camera.Owner().SetPlace({x, 50, 0}, Euler(90, 0, 0));
        for (int i = 0; i < 4; ++i) engine.Frame(1 / 60.0);
    }
    std::unique_ptr<BuildingLogic> Build(int id, float x) {
        return std::make_unique<BuildingLogic>(factory, *settings.FindBuilding(id), Vec3(x, 0, 0), 2.f);
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    const BuildingSettings& settings = *Assets::Get<BuildingSettings>("city/BuildingSettings");
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    BuildingFactory factory{SceneObject::Create("Houses")};
};
}  // namespace

TEST_F(BuildingLogicTest, OnlyWhatIsSeenHasLooksAndTheyAreUsedAgain) {
    const auto here = Build(1, 0), there = Build(1, 100), hall = Build(BuildingLogic::TownHallId, 200);
    LookAt(0);
    BuildingVisuals* looks = here->BuildingVisuals();
    ASSERT_TRUE(looks);
    EXPECT_FALSE(there->isActive());
    EXPECT_TRUE(hall->isActive());

    LookAt(50);
    EXPECT_FALSE(here->isActive());
    LookAt(100);
    // The same pointer as before: the first house gave its looks back when the camera stood at 50,
    // and this one took them over.
    EXPECT_EQ(there->BuildingVisuals(), looks);
    EXPECT_EQ(looks->Owner().Position(), there->Position());
    EXPECT_TRUE(hall->isActive());

    // At 103 it is in view together with the house at 100, whose looks are taken, so a second set
    // is needed.
    const auto neighbour = Build(1, 103);
    LookAt(100);
    ASSERT_TRUE(neighbour->BuildingVisuals());
    EXPECT_NE(neighbour->BuildingVisuals(), looks);
}

TEST_F(BuildingLogicTest, WhatIsDestroyedWhileItLoadsNeverAppears) {
    const auto house = Build(1, 0);
    // Asked for twice and destroyed before a frame has run, so whatever finishes loading finds its
    // house gone.
    house->SpawnBuildingSync();
    house->SpawnBuildingSync();
    house->Destroy();
    LookAt(0);
    EXPECT_FALSE(house->isActive());
    // Looks may exist all the same, but only parked far outside the city. They go away for good
    // with DeInit.
    for (const auto* looks : World::FindAll<BuildingVisuals>()) EXPECT_GT(looks->Owner().Position().x, 1000);
    factory.DeInit();
    LookAt(0);
    EXPECT_TRUE(World::FindAll<BuildingVisuals>().empty());
}
