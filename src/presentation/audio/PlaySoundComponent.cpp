/*
 * Passes a sound name to SoundsSystem and ignores an empty one.
 */
#include "presentation/audio/PlaySoundComponent.h"

#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PlaySoundComponent);

void PlaySoundComponent::PlaySound(std::string soundId) {
    if (!soundId.empty()) SoundsSystem::Play(soundId);
}
