/*
 * Registers the screen and names the animation event that its inline handler waits for.
 */
#include "hud/overlays/LastGoalScreen.h"

#include "engine/animation/AwaitedEvents.h"

REGISTER_COMPONENT(LastGoalScreen);
AWAITS_EVENTS(LastGoalScreen, "OnLastMovesAnimationEnds");
