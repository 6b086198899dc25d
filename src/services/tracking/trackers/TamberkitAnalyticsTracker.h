#pragma once
#include "services/tracking/trackers/ITracker.h"

// Reports to the publisher's analytics, and through it to the services behind it.
class TamberkitAnalyticsTracker : public Corvex::ITracker {
public:
    static constexpr AnalyticsProvider Providers[] = {AnalyticsProvider::GameAnalytics,
                                                      AnalyticsProvider::TamberAnalytics};

    void ScreenVisit(const std::string& screen) override;
    void LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters& started,
                    EventProperties& parameters) override;
    void LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                       EventProperties& parameters, int score) override;
    void LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                   EventProperties& parameters, int score) override;
    void CustomEvent(const std::string& eventName, EventProperties& parameters) override;
    void OnItemTransaction(const ItemTransactionParameters& parameters) override;
};
