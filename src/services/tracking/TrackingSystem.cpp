/*
 * Passes analytics events on to a list of trackers and updates the saved record along the way.
 * Init has to run first, since it fills the list and creates the record that the session and level
 * methods use without a check. After that an event goes through the trackers in the order they
 * were added. They share one EventProperties object by non-const reference, so a change made by
 * one tracker would be seen by the next.
 */
#include "services/tracking/TrackingSystem.h"

#include "core/persistence/PersistenceDataSystem.h"
#include "core/services/ServiceLocator.h"
#include "services/sdk/analytics/AnalyticsChannels.h"
#include "services/tracking/TrackingData.h"
#include "services/tracking/trackers/EngineAnalyticsTracker.h"
#include "services/tracking/trackers/TamberkitAnalyticsTracker.h"

using Corvex::TrackingSystem;

// The variable is there for its initializer, which adds the component type to the registry at
// program start, before any code asks for it.
[[maybe_unused]] static const bool isRegisteredTrackingSystem = ComponentTypes::Add<TrackingSystem>();

TrackingSystem::TrackingSystem() = default;
TrackingSystem::~TrackingSystem() = default;

void TrackingSystem::Init() {
    InitTrackers();
    _trackingData = std::make_shared<::TrackingData>();
    // The record is shared with the persistence system, which is used at once and so has to be
    // registered with the locator before Init.
    ServiceLocator::GetService<PersistenceDataSystem>()->AddAndLoadData(_trackingData);
}

void TrackingSystem::InitTrackers() {
    // Read here and nowhere else, so switching it after Init neither adds nor removes the tracker.
    if (_enableEngineAnalytics) _trackers.push_back(std::make_unique<EngineAnalyticsTracker>());
    _trackers.push_back(std::make_unique<TamberkitAnalyticsTracker>());
}

void TrackingSystem::SessionStart() {
    // The new session is in place before the event goes out, so whatever reads the record for
    // SessionStart sees the new number and start time.
    _trackingData->_sessionData.StartNewSession();
    CustomEvent("SessionStart");
}

void TrackingSystem::ScreenVisit(const std::string& screen) {
    for (const auto& tracker : _trackers) tracker->ScreenVisit(screen);
}

void TrackingSystem::LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters& started,
                                EventProperties& parameters) {
    // Counts the start before the trackers hear of it: on the first start of a level, Attempts
    // already gives 1.
    _trackingData->StartLevel(levelId, levelNumber);
    for (const auto& tracker : _trackers) tracker->LevelStart(levelId, levelNumber, started, parameters);
}

void TrackingSystem::LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                                   EventProperties& parameters, int score) {
    for (const auto& tracker : _trackers) tracker->LevelComplete(levelId, levelNumber, finished, parameters, score);
    _trackingData->_levelData.FinishLevel();
}

void TrackingSystem::LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters& finished,
                               EventProperties& parameters, int score) {
    for (const auto& tracker : _trackers) tracker->LevelFail(levelId, levelNumber, finished, parameters, score);
    _trackingData->_levelData.FinishLevel();
}

void TrackingSystem::CustomEvent(const std::string& eventName, EventProperties& parameters) {
    for (const auto& tracker : _trackers) tracker->CustomEvent(eventName, parameters);
}

void TrackingSystem::OnItemTransaction(const ItemTransactionParameters& parameters) {
    for (const auto& tracker : _trackers) tracker->OnItemTransaction(parameters);
}

void TrackingSystem::TrackUAEvent(std::string_view token, const EventProperties& parameters) {
    AdjustWrapper::TrackEvent(token, parameters);
}

void TrackingSystem::TrackFirebaseEvent(std::string_view eventName, const EventProperties& parameters) {
    FirebaseAnalyticsWrapper::TrackEvent(eventName, parameters);
}

void TrackingSystem::_OnApplicationFocus(bool hasFocus) {
    // Goes out before the session is looked at, so on a return after a long absence AppFocus comes
    // ahead of SessionStart.
    Send("AppFocus", {{"hasFocus", hasFocus}});
    // Losing the focus notes the time, and gaining it measures the absence. With the limit at 300,
    // leaving at 1000 and returning at 1299 continues the session, while returning at 1300 starts
    // another. StartNewSession renews the time, so a second gain of focus right after doesn't
    // start one more.
    SessionData& session = _trackingData->_sessionData;
    if (!hasFocus)
        session.SetLastActivityTime();
    else if (session.InactiveTime() >= _maxSessionInactiveTime)
        SessionStart();
}

// Makes one line of text from the parameters. A number a of 1, a null b and a string c of "x" give
// "Params{a: 1, c: x, }": nulls are left out, strings stand without quotes and the last comma
// stays. No parameters give "Params{}".
std::string TrackingSystem::GetParametersAsText(const EventProperties& parameters) {
    std::string text = "Params{";
    for (const auto& [key, value] : parameters) {
        if (value.is_null()) continue;
        const std::string shown = value.is_string() ? std::string(value.get_string()) : ToText(value);
        text += fmt::format("{}: {}, ", std::string_view(key), shown);
    }
    return text + "}";
}
