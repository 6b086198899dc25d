#pragma once
#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "services/tracking/trackers/ITracker.h"

class TrackingData;

namespace Corvex {

// Hands every analytics event to every tracker, and keeps the record of sessions, attempts and counters. It knows
// nothing of the game: the facade above it names the events.
class TrackingSystem : public Component, public ITracker {
public:
    TrackingSystem();
    ~TrackingSystem() override;

    void Init();
    ::TrackingData& TrackingData() const { return *_trackingData; }

    void SessionStart();
    void ScreenVisit(const std::string& screen) override;
    void LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters& started,
                    EventProperties& parameters) override;
    void LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                       EventProperties& parameters, int score) override;
    void LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                   EventProperties& parameters, int score) override;
    void CustomEvent(const std::string& eventName, EventProperties& parameters) override;
    void CustomEvent(const std::string& eventName) { Send(eventName, {}); }
    void Send(const std::string& eventName, EventProperties parameters) { CustomEvent(eventName, parameters); }
    void OnItemTransaction(const ItemTransactionParameters& parameters) override;

    // These pass the trackers by.
    void TrackUAEvent(std::string_view token, const EventProperties& parameters = {});
    void TrackFirebaseEvent(std::string_view eventName, const EventProperties& parameters = {});

    void _OnApplicationFocus(bool hasFocus);
    void _OnApplicationQuit() { CustomEvent("AppQuit"); }

    static std::string GetParametersAsText(const EventProperties& parameters);

    FIELDS(_enableEngineAnalytics, _maxSessionInactiveTime)

private:
    void InitTrackers();

    bool _enableEngineAnalytics = true;
    int _maxSessionInactiveTime = 300;  // seconds away after which another session begins
    std::shared_ptr<::TrackingData> _trackingData;
    std::vector<std::unique_ptr<ITracker>> _trackers;
};

}  // namespace Corvex
