#include "hud/level_end/won/RewardsUIHandler.h"

#include "engine/streams/Timers.h"
#include "features/season/bar/SeasonPassBar.h"
#include "features/season/bar/SpecialProgressBar.h"
#include "presentation/tweens/MBTweenAnimation.h"

REGISTER_COMPONENT(RewardsUIHandler);

void RewardsUIHandler::ShowBarUI() {
    constexpr double kDelay = 0.5;
    _timerDisposable = Timers::After(kDelay, [this] {
        if (_topPanelRoot->IsActiveSelf()) return;
        _topPanelRoot->SetActive(true);
        if (_seasonPassBar) _seasonPassBar->Init([] {});
        _topBarAnimation->SetBeginStateImmediately();
        for (int stars = std::exchange(_starsToCount, 0); stars > 0; --stars) CountStar();
    });
}

void RewardsUIHandler::CountStar() {
    if (!_topPanelRoot->IsActiveSelf())
        ++_starsToCount;
    else if (_seasonPassBar)
        _seasonPassBar->ProgressBar().CountStar();
}
