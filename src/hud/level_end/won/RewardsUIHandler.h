#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"

class SeasonPassBar;
namespace MBTweens {
class MBTweenAnimation;
}

// The bar at the top of a won screen with what the player gathers. It counts each star as it is won; they are his when
// he comes home.
class RewardsUIHandler : public Component {
public:
    void ShowBarUI();
    void CountStar();
    void DeInit() { _timerDisposable.End(); }

    FIELDS(_topBarAnimation, _topPanelRoot, _seasonPassBar)

protected:
    void OnDestroy() override { DeInit(); }

private:
    Link<MBTweens::MBTweenAnimation> _topBarAnimation;
    Link<SceneObject> _topPanelRoot;
    Link<SeasonPassBar> _seasonPassBar;  // to which the stars will go
    int _starsToCount = 0;               // before the bar is there
    Subscription _timerDisposable;
};
