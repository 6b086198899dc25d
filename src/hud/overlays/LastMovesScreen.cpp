/*
 * Registers the screen and the name of the animation event it awaits.
 */
#include "hud/overlays/LastMovesScreen.h"

#include "engine/animation/AwaitedEvents.h"

REGISTER_COMPONENT(LastMovesScreen);
AWAITS_EVENTS(LastMovesScreen, "OnLastMovesAnimationEnds");
