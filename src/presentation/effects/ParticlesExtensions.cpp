/*
 * Plays an effect, checks it once a frame until it stops, then destroys its object.
 */
#include "presentation/effects/ParticlesExtensions.h"

Routine ParticlesExtensions::PlayAndDestroyOnFinish(ParticleSystem& effect, std::function<void()> onFinish) {
    effect.Play();
    while (effect.IsPlaying()) co_await NextFrame();
    effect.Owner().Destroy();
    if (onFinish) onFinish();
}
