/*
 * Writes analytics events to the event log and keeps the counts and the user id of this install in
 * Preferences. TrackEvent of both wrappers goes through SendWhenReady, which holds the event until
 * TamberkitBehaviour has started, and then through SendToChannels to SendAnalytics. Consent is
 * checked there and not earlier, so an event that waited is judged by the setting at the moment it
 * is sent.
 */
#include "services/sdk/analytics/AnalyticsChannels.h"

#include "engine/assets/Preferences.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "services/sdk/TamberkitBehaviour.h"

namespace {
constexpr std::string_view kInterstitialsKey = "analytics.interstitials", kGamesKey = "analytics.games",
                           kUserKey = "analytics.user";

void Count(std::string_view key) { Preferences::SetInt(key, Preferences::GetInt(key) + 1); }

void SendWhenReady(AnalyticsProvider service, std::string_view eventName, const EventProperties& parameters) {
    // The callback may run long after this call, so the name is copied out of its view and the
    // parameters are captured by value.
    TamberkitBehaviour::WhenReady([service, name = std::string(eventName), parameters] {
        SendToChannels(std::array{service}, name, parameters);
    });
}
}  // namespace

// Without a stored choice the default of 1 allows analytics; a stored 0 turns them off.
bool AreAnalyticsAllowed() { return Preferences::GetInt("publisher.analytics", 1) != 0; }

void SendAnalytics(json::array channels, std::string_view eventName, json::value parameters) {
    // A refused event is dropped, not kept in case the player agrees later.
    if (AreAnalyticsAllowed())
        Log::Event("analytics", eventName, {{"channels", std::move(channels)}, {"parameters", std::move(parameters)}});
}

void SendToChannels(std::span<const AnalyticsProvider> channels, std::string_view eventName, json::value parameters) {
    json::array names;
    for (const AnalyticsProvider channel : channels) names.emplace_back(EnumText(channel));
    SendAnalytics(std::move(names), eventName, std::move(parameters));
}

void FirebaseAnalyticsWrapper::TrackEvent(std::string_view eventName, const EventProperties& parameters) {
    SendWhenReady(AnalyticsProvider::FirebaseAnalytics, eventName, parameters);
}

void AdjustWrapper::TrackEvent(std::string_view eventToken, const EventProperties& parameters) {
    if (!eventToken.empty()) SendWhenReady(AnalyticsProvider::Adjust, eventToken, parameters);
}

int AnalyticsStorageHelper::GetInterstitialShownCount() { return Preferences::GetInt(kInterstitialsKey); }
void AnalyticsStorageHelper::CountInterstitial() { Count(kInterstitialsKey); }
int AnalyticsStorageHelper::GetGameCount() { return Preferences::GetInt(kGamesKey); }
void AnalyticsStorageHelper::CountGame() { Count(kGamesKey); }

std::string AnalyticsUserIdHelper::GetUserId() {
    // Made once and then read back: replacing a stored id would make the same install look like a
    // new user.
    if (!Preferences::Has(kUserKey)) {
        std::string id;
        while (id.size() < 32) id += fmt::format("{:04x}", Random::Range(0, 0x10000));
        Preferences::SetText(kUserKey, id);
    }
    return Preferences::GetText(kUserKey);
}
