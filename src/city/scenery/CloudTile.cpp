/*
 * Draws a cloud as a handful of balls placed at random around its owner, and lets it drift apart
 * when it is dismissed. Start scatters the balls, Update draws them each frame, and Part raises
 * _parted from 0 to 1 before switching the object off. Cloud is what the city holds, and it passes
 * activity on to the tile.
 */
#include "city/scenery/CloudTile.h"

#include <glm/gtc/noise.hpp>

#include "engine/animation/tweens/Tween.h"
#include "engine/base/Random.h"
#include "engine/render/Graphics.h"
#include "presentation/camera/CameraCulling.h"

REGISTER_COMPONENT(CloudTile);

namespace {
// Shifted so that a noise of 0 becomes 0.5, then clamped to 0 to 1.
float Noise(double x) { return Clamp01(glm::perlin(Vec2(float(x), 0.5f)) + 0.5f); }
}  // namespace

void CloudTile::Start() {
    particles.resize(std::size_t(std::max(0, particleCount)));
    for (CloudParticle& particle : particles) {
        particle.seed = Random::Range(-1000.f, 1000.f);
        Vec3 place;
        for (int axis = 0; axis < 3; ++axis) place[axis] = Random::Range(-spawnBox[axis], spawnBox[axis]);
        particle.position = Owner().Position() + place * 0.5f;
        particle.scale = Vec3(Random::Range(scaleRange.x, scaleRange.y));
    }
}

void CloudTile::Part() {
    constexpr float kSeconds = 1.2f;
    if (particles.empty()) return Owner().SetActive(false);  // nobody has seen it yet
    Tween::Between(Owner(), 0.f, 1.f, kSeconds, [this](float share) { _parted = share; }).Then([this] {
        Owner().SetActive(false);
    });
}

void CloudTile::Update() {
    // Positions follow from the clock and are not summed up frame by frame, so skipped frames
    // cause no jump later.
    if (!culling->IsVisible()) return;
    const double now = Clock::RealSinceStart();
    for (const CloudParticle& particle : particles) {
        const double drift = particle.seed + positionSpeed * now;
        const Vec3 way(2 * Noise(drift) - 1, 0, 2 * Noise(drift + 100.5) - 1);
        const float breath = Noise(particle.seed + scaleSpeed * now + 1000) * scaleAmount + 1;
        // With _parted at 0.5, a ball 1 unit from the middle is pushed 2 units further while its
        // size falls to 1 - 0.25 = 0.75. At 1 the size is zero.
        const Vec3 apart = (particle.position - Owner().Position()) * 4.f * _parted;
        const Mat4 place = Placement(particle.position + way * positionAmount + apart, kNoRotation,
                                     particle.scale * breath * (1 - _parted * _parted));
        Graphics::DrawMesh(*mesh, place, *material, Owner().Layer());
    }
}

void Cloud::SetActive(bool active) {
    // Repeated calls with the same value end here, so Part isn't started twice.
    if (!gameObject || std::exchange(_isActive, active) == active) return;
    if (active)
        gameObject->SetActive(true);
    else
        gameObject->GetComponent<CloudTile>()->Part();
}
