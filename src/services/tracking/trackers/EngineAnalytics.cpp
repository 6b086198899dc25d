#include "services/tracking/trackers/EngineAnalytics.h"

#include "engine/base/Log.h"

EngineAnalytics::Result EngineAnalytics::Send(std::string_view eventName, const EventProperties& parameters) {
    constexpr std::size_t kMostParameters = 10;
    if (parameters.size() > kMostParameters) return Result::TooManyItems;
    Log::Event("analytics", eventName, {{"channels", json::array{"EngineAnalytics"}}, {"parameters", parameters}});
    return Result::Ok;
}
