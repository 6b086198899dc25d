#include "hud/level_end/won/LevelWonHandlerAnimation.h"

#include "engine/animation/AwaitedEvents.h"

REGISTER_COMPONENT(LevelWonHandlerAnimation);
AWAITS_EVENTS(LevelWonHandlerAnimation, "IdleEvent");

void LevelWonHandlerAnimation::Init(Call showContinue, Call starAdded, Call starIdle, Call piggyHide) {
    _showContinue = std::move(showContinue);
    _starAdded = std::move(starAdded);
    _starIdle = std::move(starIdle);
    _piggyHide = std::move(piggyHide);
}
