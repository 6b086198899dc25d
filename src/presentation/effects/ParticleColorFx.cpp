/*
 * Colours an effect after a piece and then starts it. Play does both steps, while the two colour
 * methods can also be called alone to recolour without playing.
 */
#include "presentation/effects/ParticleColorFx.h"

#include "presentation/effects/ParticlesExtensions.h"

REGISTER_COMPONENT(ParticleColorFx);

void ParticleColorFx::Play(Material* pieceMaterial, const Color& piecesColor) {
    ChangeColor(pieceMaterial, piecesColor);
    ChangeParticlesColor(piecesColor);
    // Comes after the colouring, so that the first particles already start in the new colour.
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
