#include "hud/level_end/won/RewardsUIHandler.h"

#include "engine/streams/Timers.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(RewardsUIHandler);

void RewardsUIHandler::ShowBarUI() {
    constexpr double kDelay = 0.5;
    _timerDisposable = Timers::After(kDelay, [this] {
        _topPanelRoot->SetActive(true);
        _topBarAnimation->SetBeginStateImmediately();
    });
}
