/*
 * Gathers the bodies of several particle helpers: colouring an effect like its piece, choosing
 * between plain and fruit looks, and playing an effect once before destroying it. Colouring sets
 * each system's start colour, so it has to come before Play.
 */
#include "presentation/effects/ParticleEffects.h"

#include "core/services/ServiceLocator.h"
#include "features/events/fruit_levels/BonusFruitLevelsFeature.h"
#include "game/features/FeaturesSystem.h"

REGISTER_COMPONENT(BallBounceFX);

REGISTER_COMPONENT(ParticleColorFx);

void ParticleColorFx::Play(Material* pieceMaterial, const Color& piecesColor) {
    ChangeColor(pieceMaterial, piecesColor);
    ChangeParticlesColor(piecesColor);
    for (ParticleSystem* particles : _particles) particles->Play();
}

void ParticleColorFx::ChangeColor(Material* pieceMaterial, const Color& piecesColor) {
    for (const auto& particles : _changeColorPieces) {
        particles->SetSharedMaterial(pieceMaterial);
        ParticlesExtensions::SetColor(*particles, piecesColor);
    }
}

void ParticleColorFx::ChangeParticlesColor(const Color& particlesColor) {
    for (const auto& particles : _changeColorParticles) ParticlesExtensions::SetColor(*particles, particlesColor);
}

REGISTER_COMPONENT(ParticleFxSkinSelector);

void ParticleFxSkinSelector::OnEnable() {
    const auto* feature = ServiceLocator::GetService<FeaturesSystem>()->GetFeature<BonusFruitLevelsFeature>();
    // Without the feature the plain look is shown.
    const bool isFruit = feature && feature->ReSkinEnabled();
    originalRoot->SetActive(!isFruit);
    fruitsRoot->SetActive(isFruit);
}

REGISTER_COMPONENT(ParticleSystemResetTrigger);

// Runs across frames and holds the effect by reference, so nobody else may destroy it meanwhile.
Routine ParticlesExtensions::PlayAndDestroyOnFinish(ParticleSystem& effect, std::function<void()> onFinish) {
    effect.Play();
    while (effect.IsPlaying()) co_await NextFrame();
    effect.Owner().Destroy();
    // The effect's object has been told to end by now, so the callback shouldn't rely on it.
    if (onFinish) onFinish();
}
