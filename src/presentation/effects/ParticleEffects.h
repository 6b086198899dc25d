#pragma once
#include <functional>
#include <vector>

#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Routine.h"

// The dust of a bouncing ball, in its colour.
class BallBounceFX : public Component {
public:
    void Setup(const Color& color) { _myParticleSystem->settings.startColor = color; }

    FIELDS(_myParticleSystem)

private:
    Link<ParticleSystem> _myParticleSystem;
};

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

// Shows an effect as it is in this level: plain, or made of fruit.
class ParticleFxSkinSelector : public Component {
public:
    FIELDS(originalRoot, fruitsRoot)

protected:
    void OnEnable() override;

private:
    Link<SceneObject> originalRoot, fruitsRoot;
};

// Lets an animation throw particles again.
class ParticleSystemResetTrigger : public Component {
public:
    void ResetParticles() { fx->Play(); }

    FIELDS(fx)
    METHODS(ResetParticles)

private:
    Link<ParticleSystem> fx;
};

// What effects are often asked for.
class ParticlesExtensions {
public:
    static void SetColor(ParticleSystem& particles, const Color& color) { particles.settings.startColor = color; }

    // Ends its object with its last particle, and then calls.
    static Routine PlayAndDestroyOnFinish(ParticleSystem& effect, std::function<void()> onFinish = {});
};
