#pragma once
#include "services/sdk/analytics/AnalyticsParameters.h"

// Where events go on the way out of the game: here all of them into the event log, each naming its channels. What is
// sent to Firebase or to the attribution service before it has started waits for it.

class FirebaseAnalyticsWrapper {
public:
    static void TrackEvent(std::string_view eventName, const EventProperties& parameters = {});
};

class AdjustWrapper {
public:
    static void TrackEvent(std::string_view eventToken, const EventProperties& parameters = {});  // not without a token
};

// What the publisher's analytics remembers of this install.
class AnalyticsStorageHelper {
public:
    static int GetInterstitialShownCount();
    static void CountInterstitial();
    static int GetGameCount();
    static void CountGame();
};

class AnalyticsUserIdHelper {
public:
    static std::string GetUserId();  // stays the same for this install
};

bool AreAnalyticsAllowed();  // the player decides on the privacy page

// Whatever leaves the game goes through here, if it may.
void SendAnalytics(json::array channels, std::string_view eventName, json::value parameters);
void SendToChannels(std::span<const AnalyticsProvider> channels, std::string_view eventName, json::value parameters);
