#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/World.h"

namespace {
struct ParticleTest : testing::Test {
    static void Frames(int count) {
        for (int i = 0; i < count; ++i) {
            Clock::BeginFrame(0.1);
            ParticleSystem::AdvanceAll();
        }
    }

    Engine engine{{.isHeadless = true, .seed = 1}};
    SceneObject& object = SceneObject::Create("effect");
    ParticleSystem& system = object.AddComponent<ParticleSystem>();
};
}  // namespace

TEST_F(ParticleTest, ThrowsWhatIsDueAndPlaysUntilTheLastOneIsGone) {
    system.settings.duration = 1;
    system.settings.rate = 10;
    system.settings.bursts = {{0, 5}, {0.55f, 7}};
    system.settings.lifetime = {2, 2};
    system.settings.speed = {0, 4};
    ParticleSystem& child = SceneObject::Create("child", &object).AddComponent<ParticleSystem>();
    child.settings.bursts = {{0, 3}};
    child.settings.lifetime = {4, 4};
    const float chance = Random::Value();
    Random::Seed(1);

    system.Play();
    Frames(5);
    EXPECT_EQ(system.Count(), 10);
    Frames(6);
    EXPECT_EQ(system.Count(), 22);
    EXPECT_EQ(child.Count(), 3);
    EXPECT_GT(system.WorldBounds().extents.x, 1);
    EXPECT_EQ(Random::Value(), chance);  // effects leave the game's chance alone
    Frames(21);
    EXPECT_FALSE(system.IsPlaying(ParticleSystem::Alone));
    EXPECT_TRUE(system.IsPlaying());
    Frames(12);
    EXPECT_FALSE(system.IsPlaying());
}

TEST_F(ParticleTest, StopsClearsAndHoldsBack) {
    system.settings.isLooping = true;
    system.settings.rate = 100;
    system.settings.most = 30;
    system.Play();
    Frames(5);
    EXPECT_EQ(system.Count(), 30);
    system.Stop();
    Frames(2);
    EXPECT_EQ(system.Count(), 30);
    system.Clear();
    EXPECT_FALSE(system.IsPlaying());
    system.emits = false;
    system.Play();
    Frames(2);
    EXPECT_EQ(system.Count(), 0);
    object.SetActive(false);
    EXPECT_FALSE(system.IsPlaying());
    object.SetActive(true);
    EXPECT_TRUE(system.IsPlaying());
}
