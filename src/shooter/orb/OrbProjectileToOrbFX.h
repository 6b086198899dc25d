#pragma once
#include "engine/animation/Gradient.h"
#include "engine/particles/ParticleSystem.h"

class ProjectileEffect;

// The points of a merge chain on their way into the orb: the longer the chain, the larger; coloured like its last ball.
class OrbProjectileToOrbFX : public Component {
public:
    struct OrbFXData {
        Gradient baseGradient;
        Color sparklesColor{1};
        FIELDS(baseGradient, sparklesColor)
    };

    void Init(const Vec3& destination, SceneObject& parent, int chainCount, int tierPieceCreated,
              std::function<void()> onFinish);

    FIELDS(_projectile, _childVFX, _scaleMultiplier, _fxData)

private:
    Link<ProjectileEffect> _projectile;
    std::vector<Link<ParticleSystem>> _childVFX;  // the core first
    std::vector<float> _scaleMultiplier;
    std::vector<OrbFXData> _fxData;  // by tier
};
