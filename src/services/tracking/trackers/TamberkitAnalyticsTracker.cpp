#include "services/tracking/trackers/TamberkitAnalyticsTracker.h"

#include "services/sdk/Tamberkit.h"

void TamberkitAnalyticsTracker::ScreenVisit(const std::string& screen) {
    Tamberkit::TrackCustomEvent("Visit Screen ", {{"Screen", screen}}, Providers);
}

void TamberkitAnalyticsTracker::LevelStart(const std::string&, int, const GameStartedParameters& started,
                                           EventProperties&) {
    Tamberkit::OnGameStarted(started);
}

void TamberkitAnalyticsTracker::LevelComplete(const std::string& levelId, int levelNumber,
                                              const GameFinishedParameters& finished, EventProperties& parameters,
                                              int) {
    parameters["Level Id"] = levelId;
    parameters["Level Number"] = std::to_string(levelNumber);
    GameFinishedParameters sent = finished;
    sent.eventProperties = parameters;  // with the two
    Tamberkit::OnGameFinished(sent);
}

void TamberkitAnalyticsTracker::LevelFail(const std::string& levelId, int levelNumber,
                                          const GameFinishedParameters& finished, EventProperties& parameters,
                                          int score) {
    LevelComplete(levelId, levelNumber, finished, parameters, score);
}

void TamberkitAnalyticsTracker::CustomEvent(const std::string& eventName, EventProperties& parameters) {
    Tamberkit::TrackCustomEvent(eventName, parameters, Providers);
}

void TamberkitAnalyticsTracker::OnItemTransaction(const ItemTransactionParameters& parameters) {
    Tamberkit::OnItemTransaction(parameters);
}
