#include <gtest/gtest.h>

#include "engine/particles/ParticleSystem.h"
#include "presentation/effects/ParticlesManager.h"
#include "tests/ExpectedProblems.h"
#include "tests/level/ServicesTest.h"

namespace {
using enum ParticlesManager::EParticleType;

struct ParticlesTest : ServicesTest {
    ParticlesManager& particles = *ServiceLocator::GetService<ParticlesManager>();
};
}  // namespace

TEST_F(ParticlesTest, EffectsTakeTheColourOfThePieceAndGoBackInTime) {
    const Color color = Color::FromHex("#3366FF");
    const auto spawned = particles.SpawnColorParticle(DESTROY_PIECE, nullptr, color, {1, 2, 0}, 3);
    Run(0.1);
    const Ref<SceneObject> effect = spawned.Result();
    EXPECT_EQ(effect->Position(), Vec3(1, 2, 0));
    EXPECT_EQ(effect->Layer(), 0);
    EXPECT_EQ(effect->GetComponent<ParticleSystem>()->settings.startColor.Evaluate(0), color);
    EXPECT_TRUE(effect->GetComponent<ParticleSystem>()->IsPlaying());
    Run(2.8);
    EXPECT_TRUE(effect);
    Run(0.2);
    EXPECT_FALSE(effect);
}

TEST_F(ParticlesTest, TheOnesWithoutATimeWaitForTheirCaller) {
    const auto first = particles.SpawnParticle(DAILY_BONUS_ITEM, 0), second = particles.SpawnParticle(SMOKE_PIECE, 5);
    Run(10);
    const Ref<SceneObject> item = first.Result();
    EXPECT_TRUE(item);
    particles.RemoveParticle(item, 0);
    EXPECT_FALSE(item);

    const auto late = particles.SpawnParticle(SMOKE_PIECE, 1);
    Run(0.1);
    EXPECT_TRUE(late.Result());
    particles.ReleasePoolParticles();
    EXPECT_FALSE(late.Result());
    const auto again = particles.SpawnParticle(SMOKE_PIECE, 5);
    Run(2);
    EXPECT_TRUE(again.Result()) << "what was to go back earlier is forgotten";
}

TEST_F(ParticlesTest, EveryKindIsAuthored) {
    for (const auto& [name, type] : EnumNames<ParticlesManager::EParticleType>::kAll)
        EXPECT_TRUE(particles.GetParticleFx(type).Load()) << name;
    for (const auto& [name, type] : EnumNames<ParticlesManager::EMergeType>::kAll)
        EXPECT_TRUE(particles.GetMergeFx(type).Load()) << name;
    EXPECT_THROW(particles.GetParticleFx(ParticlesManager::EParticleType(7)), std::out_of_range);
}
