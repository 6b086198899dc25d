#pragma once
#include "services/tracking/trackers/ITracker.h"

// Reports to the platform's own analytics, which takes only a few parameters: the less important ones go first.
class EngineAnalyticsTracker : public Corvex::ITracker {
public:
    void ScreenVisit(const std::string& screen) override;
    void LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters& started,
                    EventProperties& parameters) override;
    void LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                       EventProperties& parameters, int score) override;
    void LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                   EventProperties& parameters, int score) override;
    void CustomEvent(const std::string& eventName, EventProperties& parameters) override;
    void OnItemTransaction(const ItemTransactionParameters&) override {}

private:
    void SendLevel(std::string_view eventName, const std::string& levelId, int levelNumber,
                   const EventProperties& parameters);
    void Send(std::string_view eventName, const EventProperties& parameters);
    const EventProperties& Cut(const EventProperties& parameters, std::size_t most);

    EventProperties tempParams;
};
