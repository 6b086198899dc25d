/*
 * Writes an event to the EngineAnalytics channel, unless it has too many parameters.
 */
#include "services/tracking/trackers/EngineAnalytics.h"

#include "services/sdk/analytics/AnalyticsChannels.h"

EngineAnalytics::Result EngineAnalytics::Send(std::string_view eventName, const EventProperties& parameters) {
    constexpr std::size_t kMostParameters = 10;
    // Ten parameters still pass. With eleven nothing is sent, not even a part.
    if (parameters.size() > kMostParameters) return Result::TooManyItems;
    SendAnalytics({"EngineAnalytics"}, eventName, parameters);
    return Result::Ok;
}
