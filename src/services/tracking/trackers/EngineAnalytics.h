#pragma once
#include "services/sdk/analytics/AnalyticsParameters.h"

// The analytics service that comes with the platform. Here its events go to the event log, under its own channel name.
class EngineAnalytics {
public:
    enum class Result { Ok, NotInitialized, AnalyticsDisabled, TooManyItems, TooManyRequests };

    static Result Send(std::string_view eventName, const EventProperties& parameters);
};
