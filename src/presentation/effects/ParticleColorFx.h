#pragma once
#include <vector>

#include "engine/particles/ParticleSystem.h"

// Gives an effect the colour of the piece that it comes from.
class ParticleColorFx : public Component {
public:
    void Play(Material* pieceMaterial, const Color& piecesColor);
    void ChangeColor(Material* pieceMaterial, const Color& piecesColor);
    void ChangeParticlesColor(const Color& particlesColor);

    FIELDS(_changeColorParticles, _changeColorPieces)

protected:
    void Awake() override { _particles = Owner().GetComponentsWithin<ParticleSystem>(SceneObject::Inactive); }

private:
    std::vector<Link<ParticleSystem>> _changeColorParticles;
    std::vector<Link<ParticleSystem>> _changeColorPieces;  // shards, made of what the piece was made of
    std::vector<ParticleSystem*> _particles;
};
