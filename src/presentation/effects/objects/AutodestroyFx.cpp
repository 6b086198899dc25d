/*
 * Destroys the object once none of its collected particle systems is playing, checked every frame.
 */
#include "presentation/effects/objects/AutodestroyFx.h"

#include <algorithm>

REGISTER_COMPONENT(AutodestroyFx);

void AutodestroyFx::Update() {
    const auto isPlaying = [](const ParticleSystem* system) { return system->IsPlaying(ParticleSystem::Alone); };
    if (std::ranges::none_of(allSystems, isPlaying)) Owner().Destroy();
}
