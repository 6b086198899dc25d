/*
 * Plays pretend interstitials and rewarded videos on timers. Both public calls end in Show, which
 * refuses or starts the ad and leaves the result to a timer. _running doubles as the lock: while
 * it holds a placement, no other ad starts.
 */
#include "services/sdk/TestAds.h"

#include "engine/Engine.h"
#include "engine/base/Clock.h"
#include "services/sdk/pages/TestAdPage.h"

REGISTER_ASSET(TestAds);

bool TestAds::ShowInterstitial(std::string placement, OnEnd onEnd) {
    // With 30 seconds set and _lastRewardedVideo at 100, an interstitial is refused until 130.
    // Before the first video there is nothing to wait for.
    const bool isTooSoon = _lastRewardedVideo &&
                           Clock::RealSinceStart() - *_lastRewardedVideo < secondsBetweenRewardedVideoAndInterstitial;
    return Show("test interstitial", std::move(placement), isInterstitialAvailable && !isTooSoon, std::move(onEnd));
}

bool TestAds::ShowRewardedVideo(std::string placement, OnEnd onEnd) {
    return Show("test rewarded video", std::move(placement), isRewardedVideoAvailable,
                [this, onEnd = std::move(onEnd)](bool isWatched) {
                    _lastRewardedVideo = Clock::RealSinceStart();
                    onEnd(isWatched);
                });
}

bool TestAds::Show(std::string_view kind, std::string placement, bool canShow, OnEnd onEnd) {
    if (!canShow || !_running.Get().empty()) {
        Timers::NextFrame([onEnd = std::move(onEnd)] { onEnd(false); }).Forget();
        return false;
    }
    Log::Event("ad", kind, {{"placement", placement}});
    const double length = Engine::Options().isHeadless ? 0 : _length;  // scripts don't wait for them
    if (length > 0) _page = TestAdPage::Show(placement, length);
    // The placement is moved away here, so the log and the page have to read it before this line.
    _running.Set(std::move(placement));
    Timers::After(
        length,
        [this, onEnd = std::move(onEnd)] {
            // Cleared before onEnd runs, so the callback may start the next ad.
            _running.Set("");
            // An ad without length opened no page, so there may be none to destroy.
            if (_page) _page->Destroy();
            onEnd(isWatchedToItsEnd);
        },
        TimerClock::Unscaled)
        .Forget();
    return true;
}
