/*
 * Reports the running level as not won, restarts it, hides the HUD and is done within OnEnter.
 */
#include "level/flow/states/RetryState.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "hud/HudController.h"
#include "level/board/Level.h"
#include "level/flow/LevelsBasedGameplay.h"

REGISTER_COMPONENT(RetryState);

void RetryState::OnEnter() {
    // Taken before the restart, so the message names the attempt that has just ended.
    const int level = _gameplay->CurrentLevel()->LevelNumber();
    Broker::Publish(GlobalGameMessages::GameplayMessages::LevelFinishedMessage{false, level});
    _gameplay->RestartGameplay();
    _gameplay->HudController().RealHideHud(true);
    _transition = StartGameplay;
}
