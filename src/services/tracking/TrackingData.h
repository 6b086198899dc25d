/*
 * Holds the saved record behind analytics in four parts: the player, the session, the level being
 * played and the lifetime counters. TrackingData owns them as plain members and registers them in
 * its constructor, and TrackingSystem reaches into them directly. FIELDS names what belongs to the
 * saved state of a part, so a member left out of it lasts for one run. Single values change
 * through Change, while larger edits are followed by SetDirty.
 */
#pragma once
#include "core/persistence/JsonComposedPersistentData.h"
#include "core/util/EngineSerializedDictionary.h"

// What analytics remembers of the player from run to run. All times are seconds of the game clock.

class UserData : public PersistentBaseData {
public:
    int TotalAttempts() const { return _totalAttempts; }
    void AddAttempt() { Change(_totalAttempts, _totalAttempts + 1); }
    // Seconds since _startPlayingTimestamp, with nothing taken off for the time between sessions.
    std::int64_t TotalTimePlayed() const;

    void InternalReset() override;
    void Loaded() override;

    FIELDS(_totalTimePlayed, _totalAttempts, _startPlayingTimestamp)

private:
    // Loaded uses it when _startPlayingTimestamp is still 0. Once a start is set, it no longer
    // affects TotalTimePlayed.
    float _totalTimePlayed = 0;  // as older versions kept it
    int _totalAttempts = 0;      // level starts in the player's life
    // 0 means that no start is known yet, which is what Loaded tests for.
    std::int64_t _startPlayingTimestamp = 0;
};

// Tells one session from the next by two times: when it started, and when the player was last
// active. TrackingSystem compares InactiveTime with its limit when the focus comes back, and calls
// StartNewSession once the limit is reached.
class SessionData : public PersistentBaseData {
public:
    std::int64_t SessionTime() const;
    std::int64_t InactiveTime() const;
    std::int64_t TimeSinceFirstSession() const;

    void StartNewSession();
    void SetLastActivityTime();

    void InternalReset() override;

    FIELDS(_sessionNumber, _previousSessionTime, _firstSessionTime, _currentSessionStartTime, _sessionLastActivityTime)

private:
    int _sessionNumber = 0;
    // Seconds from the start of the session before to the start of this one.
    float _previousSessionTime = 0;
    std::int64_t _firstSessionTime = 0, _currentSessionStartTime = 0;
    // StartNewSession sets it too, so inactivity is then measured from the new session's start.
    std::int64_t _sessionLastActivityTime = 0;  // when the game last lost the focus
};

namespace Corvex {

// The level being played, as analytics sees it.
class LevelData : public PersistentBaseData {
public:
    const std::string& LevelId() const { return _levelId; }
    int Attempts() const { return _attempts; }

    void StartLevel(const std::string& id, int number);
    // Call it after StartLevel, whose two start times it measures from. Those times are in FIELDS,
    // so they belong to the saved state along with the attempts.
    void FinishLevel();

    void InternalReset() override;

    // Not in FIELDS: in a new run both are 0 until FinishLevel is called.
    float TimeInAttempt = 0, TimeInLevel = 0;  // known when a level ends

    FIELDS(_levelId, _levelNumber, _attempts, _attemptStartTime, _levelStarTime)

private:
    std::string _levelId;
    int _levelNumber = 0, _attempts = 0;  // starts of it in a row
    std::int64_t _attemptStartTime = 0, _levelStarTime = 0;
};

}  // namespace Corvex

// Counters of a lifetime.
class TrackingStatusData : public PersistentBaseData {
public:
    using IntIntDictionary = EngineSerializedDictionary<int, int>;
    using StringIntDictionary = EngineSerializedDictionary<std::string, int>;

    int EgpsPurchased() const { return _egpsPurchased; }
    int TotalRVWatched() const { return _totalRVWatched; }
    int TotalLivesRefill() const { return _totalLivesRefill; }
    int TotalPurchases() const { return _totalPurchases; }
    // The type is a bare number and also the key in the saved dictionary, so the numbers must keep
    // their meaning from one version of the game to the next.
    int GEtTotalRvWatchedByType(int type) const { return Count(_rvsWatchedByType, type); }
    const StringIntDictionary& Purchases() const { return _purchases; }  // how many of each package
    int GetPurchasesById(const std::string& id) const { return Count(_purchases, id); }
    int GetLevelAttempts(int level) const { return Count(_levelLevelAttempts, level); }

    void EgpDone() { Change(_egpsPurchased, _egpsPurchased + 1); }
    void RvWatched(int type);
    void PurchaseDone(const std::string& packageId);
    void AddLivesRefill() { Change(_totalLivesRefill, _totalLivesRefill + 1); }

    // These two wait for the next write of the file.
    void AddAttempt(int level) { ++_levelLevelAttempts[level]; }
    // Gives the count with this click in it, so the first click returns 1.
    int AddPreBoosterButtonClick() { return ++_preBoosterButtonClickedCount; }

    void InternalReset() override;  // refills and clicks stay

    FIELDS(_egpsPurchased, _totalRVWatched, _totalLivesRefill, _totalPurchases, _preBoosterButtonClickedCount,
           _levelLevelAttempts, _rvsWatchedByType, _purchases)

private:
    // Looks a key up without adding it: a type, package or level that was never counted gives 0,
    // and the dictionary doesn't grow from being asked.
    template <class Dictionary>
    static int Count(const Dictionary& counts, const typename Dictionary::key_type& key) {
        const auto found = counts.find(key);
        return found == counts.end() ? 0 : found->second;
    }

    int _egpsPurchased = 0, _totalRVWatched = 0, _totalLivesRefill = 0, _totalPurchases = 0;
    int _preBoosterButtonClickedCount = 0;
    IntIntDictionary _levelLevelAttempts, _rvsWatchedByType;
    StringIntDictionary _purchases;
};

class TrackingData : public JsonComposedPersistentData {
public:
    TrackingData();

    void StartLevel(const std::string& levelId, int levelNumber);

    UserData _userData;
    SessionData _sessionData;
    Corvex::LevelData _levelData;
    TrackingStatusData _trackingStatusData;

    // Names the same four parts as the AddData calls in the constructor. A new part belongs in
    // both places.
    FIELDS_OF(JsonComposedPersistentData, _userData, _sessionData, _levelData, _trackingStatusData)

protected:
    // Has to be overridden in this class: here *this is a TrackingData, so the table is the one
    // with the four parts.
    const FieldTable& SavedFields() override { return FieldsOf(*this); }
};
