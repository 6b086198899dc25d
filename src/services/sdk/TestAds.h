#pragma once
#include "engine/assets/Assets.h"
#include "engine/scene/SceneObject.h"
#include "engine/streams/Timers.h"

// Ads that stand in for those of an ad network. One runs at a time, for as long as settings/TestAds.json says, without
// a window for no time, and ends on a later frame. Testers decide whether there is one to show, and whether the player
// watches it to its end.
class TestAds : public DataAsset {
public:
    using OnEnd = std::function<void(bool isWatched)>;

    static TestAds* Find() { return Assets::Get<TestAds>("settings/TestAds"); }

    bool isInterstitialAvailable = true, isRewardedVideoAvailable = true;
    bool isWatchedToItsEnd = true;
    double secondsBetweenRewardedVideoAndInterstitial = 0;

    // Whether one started; the end is told either way, and never inside the call.
    bool ShowInterstitial(std::string placement, OnEnd onEnd);
    bool ShowRewardedVideo(std::string placement, OnEnd onEnd);

    // The placement of the ad that is on screen, empty without one.
    const Reactive<std::string>& Running() const { return _running; }

    FIELDS(isInterstitialAvailable, isRewardedVideoAvailable, isWatchedToItsEnd, _length)

private:
    bool Show(std::string_view kind, std::string placement, bool canShow, OnEnd onEnd);

    double _length = 0;  // seconds
    Reactive<std::string> _running;
    Ref<SceneObject> _page;
    std::optional<double> _lastRewardedVideo;
};
