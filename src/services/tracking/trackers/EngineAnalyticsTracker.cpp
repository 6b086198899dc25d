/*
 * Fits events to the limits of the platform's analytics and passes them on. Level events go
 * through SendLevel, which adds the level's name and index, and custom events go straight to Cut.
 * Cut drops the less useful parameters when there are too many, and Send then hands over the
 * result and logs a refusal. The caller's parameters are never changed, since a shortened set is
 * built in tempParams.
 */
#include "services/tracking/trackers/EngineAnalyticsTracker.h"

#include "engine/base/Log.h"
#include "services/tracking/trackers/EngineAnalytics.h"

namespace {
// Both limits lead to the ten parameters that EngineAnalytics::Send accepts. Level events get two
// less because SendLevel adds level_name and level_index: 8 + 2 = 10.
constexpr std::size_t kMostLevelParameters = 8, kMostCustomParameters = 10;

// Dropped first when an event is too large, and compared by exact text, so they have to match the
// values in ParamId. The order within the list doesn't matter.
constexpr std::string_view notImportantKeys[] = {"TotalLivesRefill_s",
                                                 "ProgressionLevel_s",
                                                 "MaxCoins_s",
                                                 "CurrentLives_s",
                                                 "HardLevel_l",
                                                 "EgpsRVDone_l",
                                                 "EgpsDone_l",
                                                 "MovementsRatioWithEgp_l",
                                                 "TotalMovesWithEgp_l",
                                                 "MovementsRatio_l",
                                                 "MovesDone_l",
                                                 "CurrentLevelAttempts_l",
                                                 "CurrentLevel_l",
                                                 "LevelName_l",
                                                 "Reason",
                                                 "Score_l",
                                                 "Price_p"};
}  // namespace

// Has a single parameter, so it needs no Cut.
void EngineAnalyticsTracker::ScreenVisit(const std::string& screen) { Send("screen_visit", {{"screen_name", screen}}); }

void EngineAnalyticsTracker::LevelStart(const std::string& levelId, int levelNumber, const GameStartedParameters&,
                                        EventProperties& parameters) {
    SendLevel("level_start", levelId, levelNumber, parameters);
}

void EngineAnalyticsTracker::LevelComplete(const std::string& levelId, int levelNumber, const GameFinishedParameters&,
                                           EventProperties& parameters, int) {
    SendLevel("level_complete", levelId, levelNumber, parameters);
}

void EngineAnalyticsTracker::LevelFail(const std::string& levelId, int levelNumber, const GameFinishedParameters&,
                                       EventProperties& parameters, int) {
    SendLevel("level_fail", levelId, levelNumber, parameters);
}

void EngineAnalyticsTracker::CustomEvent(const std::string& eventName, EventProperties& parameters) {
    Send(eventName, Cut(parameters, kMostCustomParameters));
}

void EngineAnalyticsTracker::SendLevel(std::string_view eventName, const std::string& levelId, int levelNumber,
                                       const EventProperties& parameters) {
    EventProperties sent{{"level_name", levelId}, {"level_index", levelNumber}};
    // A parameter that is itself called level_name or level_index replaces the value set above.
    // That doesn't add an entry, so the total stays within ten.
    for (const auto& [key, value] : Cut(parameters, kMostLevelParameters)) sent.insert_or_assign(key, value);
    Send(eventName, sent);
}

void EngineAnalyticsTracker::Send(std::string_view eventName, const EventProperties& parameters) {
    using Result = EngineAnalytics::Result;
    const Result result = EngineAnalytics::Send(eventName, parameters);
    // Too many requests is passed over in silence, as it says nothing about the setup. The other
    // refusals, TooManyItems among them, share the one warning.
    if (result != Result::Ok && result != Result::TooManyRequests)
        Log::Warning("The platform's analytics took no event: enable it in its services, or disable its tracker");
}

// Returns either the caller's object or tempParams, so use the result before the next Cut, which
// empties tempParams. Take a level event with the nine _s and fifteen _l keys of ParamId, 24 in
// all, and room for 8. The list removes 15 and leaves 9, so the last of those in order is skipped
// as well.
const EventProperties& EngineAnalyticsTracker::Cut(const EventProperties& parameters, std::size_t most) {
    // An event that fits is sent whole, with the less important keys still in it. The list counts
    // just for events over the limit.
    if (parameters.size() <= most) return parameters;
    tempParams.clear();
    for (const auto& [key, value] : parameters) {
        if (std::ranges::find(notImportantKeys, std::string_view(key)) != std::end(notImportantKeys)) continue;
        // Once the places are full, what remains is lost, so the order of the parameters decides
        // which ones stay. Debug builds name those skipped here, but not the ones dropped by the
        // list.
        if (tempParams.size() < most)
            tempParams.emplace(key, value);
        else if (DEBUG_BUILD)
            Log::Warning("Skipped param: " + std::string(key));
    }
    Log::Info("----------------------------");
    return tempParams;
}
