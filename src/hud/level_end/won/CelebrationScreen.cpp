/*
 * Plays the level-complete jingle when shown and, at the animation's event, runs the callback from
 * Init, emptied first so that a repeated event does nothing.
 */
#include "hud/level_end/won/CelebrationScreen.h"

#include "engine/animation/AwaitedEvents.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(CelebrationScreen);
AWAITS_EVENTS(CelebrationScreen, "OnAnimationCelebrationEnds");

void CelebrationScreen::OnShow() { SoundsSystem::Play(SoundIds::JingleLevelComplete); }

void CelebrationScreen::OnAnimationCelebrationEnds() {
    if (const auto onEnd = std::exchange(_onAnimationEnds, {})) onEnd();
}
