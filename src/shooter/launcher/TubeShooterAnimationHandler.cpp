/*
 * Plays a burst by letting the listed effects emit for one frame, then hides their objects.
 */
#include "shooter/launcher/TubeShooterAnimationHandler.h"

REGISTER_COMPONENT(TubeShooterAnimationHandler);

// One burst, and the time that it needs to fade.
Routine TubeShooterAnimationHandler::PlayEffect() {
    for (const Link<ParticleSystem>& effect : _preLevelEffect2) {
        effect->emits = true;
        effect->Owner().SetActive(true);
    }
    // Without this wait, emission would be switched on and off within the same frame.
    co_await NextFrame();
    for (const Link<ParticleSystem>& effect : _preLevelEffect2) effect->emits = false;
    co_await Seconds(5);
    for (const Link<ParticleSystem>& effect : _preLevelEffect2) effect->Owner().SetActive(false);
}
