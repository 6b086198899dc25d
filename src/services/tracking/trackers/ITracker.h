#pragma once
#include <string>

#include "services/sdk/analytics/AnalyticsParameters.h"

namespace Corvex {

// Somewhere that events go. The parameters of a call are shared by all trackers and the caller: what one adds, those
// after it see.
class ITracker {
public:
    virtual ~ITracker() = default;

    virtual void ScreenVisit(const std::string& screen) = 0;
    virtual void LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters& started,
                            EventProperties& parameters) = 0;
    virtual void LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                               EventProperties& parameters, int score) = 0;
    virtual void LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                           EventProperties& parameters, int score) = 0;
    virtual void CustomEvent(const std::string& eventName, EventProperties& parameters) = 0;
    virtual void OnItemTransaction(const ItemTransactionParameters& parameters) = 0;
};

}  // namespace Corvex
