/*
 * Dresses a spark by chain length and ball tier, then sends it to its destination and reports the
 * arrival.
 */
#include "shooter/orb/OrbProjectileToOrbFX.h"

#include "presentation/animation/projectiles/Projectiles.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(OrbProjectileToOrbFX);

void OrbProjectileToOrbFX::Init(const Vec3& destination, SceneObject& parent, int chainCount, int tierPieceCreated,
                                std::function<void()> onFinish) {
    SceneObject& core = _childVFX.front()->Owner();
    // Counts from 0 and stays at the last entry: with three multipliers, a chainCount of 5 uses
    // index 2.
    const int scale = std::min(chainCount, int(_scaleMultiplier.size()) - 1);
    core.SetLocalScale(core.LocalScale() * _scaleMultiplier[scale]);

    const OrbFXData& colors = _fxData[std::clamp(tierPieceCreated - 1, 0, int(_fxData.size()) - 1)];
    for (const Link<ParticleSystem>& particles : _childVFX)
        particles->settings.startColor = Gradient(colors.sparklesColor);
    // Must follow the loop, which has just given the core the sparkles' colour too.
    _childVFX.front()->settings.startColor = colors.baseGradient;

    SoundsSystem::Play("powerball_accumulate");
    _projectile->GoToDestination(destination, parent, [this, onFinish = std::move(onFinish)] {
        for (const Link<ParticleSystem>& particles : _childVFX) particles->Stop();
        onFinish();
    });
}
