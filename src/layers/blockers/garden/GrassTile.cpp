/*
 * Plays the end of a grass tile. One animation event spawns the burst and reports that dying has
 * begun, a second one reports that it is over. A tile bound for the HUD reports the end with the
 * first event already, so the receiver must bear hearing it twice.
 */
#include "layers/blockers/garden/GrassTile.h"

#include "core/services/ServiceLocator.h"
#include "engine/animation/AwaitedEvents.h"
#include "engine/particles/ParticleSystem.h"
#include "presentation/effects/ParticlesManager.h"

REGISTER_COMPONENT(GrassTile);
AWAITS_EVENTS(GrassTile, "SpawnDeathFX", "DeathAnimationDone");

namespace {
// Outlives the tile.
Routine Burst(Vec3 place, float size) {
    constexpr float kSeconds = 2;
    auto* particles = ServiceLocator::GetService<ParticlesManager>();
    if (!particles) co_return;
    const Ref<SceneObject> burst =
        co_await particles->SpawnParticle(ParticlesManager::EParticleType::GRASS_DEATH, place, kSeconds);
    // The spawn is awaited and can come back without an object.
    if (!burst) co_return;
    burst->SetWorldScale(Vec3(size));
    burst->GetComponentWithin<ParticleSystem>()->Play();
}
}  // namespace

void GrassTile::Init(float size, Callback onDeathAnimationDone, Callback onDeathAnimationStart) {
    _size = size;
    _gonnaFlyToHUD = false;
    _onDeathAnimationDone = std::move(onDeathAnimationDone);
    _onDeathAnimationStart = std::move(onDeathAnimationStart);
}

void GrassTile::SpawnDeathFX() {
    Burst(Owner().Position(), _size);
    // The end is reported before the start here, so the layer is already disabled when its
    // neighbours are told to take a new form.
    if (_gonnaFlyToHUD) _onDeathAnimationDone();
    _onDeathAnimationStart();
}
