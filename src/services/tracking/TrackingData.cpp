/*
 * Keeps the times and counters behind the analytics events. Durations aren't counted up while the
 * game runs: the code stores start times and subtracts them from the game clock when asked.
 * TrackingData joins the four records into one saved set, and its StartLevel moves two of them
 * together. Changes to several fields or to a dictionary end with SetDirty.
 */
#include "services/tracking/TrackingData.h"

#include "core/time/GameTime.h"

namespace {
std::int64_t TrackingNow() { return GameTime::CurrentGameTimeTimestamp(); }
}  // namespace

// --- the player

std::int64_t UserData::TotalTimePlayed() const { return TrackingNow() - _startPlayingTimestamp; }

void UserData::InternalReset() {
    _totalAttempts = 0;
    _startPlayingTimestamp = TrackingNow();
}

// Gives a record without a start time one that fits the playing time it holds. With 3600 seconds
// played and the clock at 1000000, the start becomes 996400, so TotalTimePlayed goes on from 3600.
// A start that is already set stays.
void UserData::Loaded() {
    constexpr float kCentury = 3e9f;  // a damaged file may hold anything
    const float played = std::clamp(_totalTimePlayed, 0.f, kCentury);
    if (_startPlayingTimestamp == 0) Change(_startPlayingTimestamp, TrackingNow() - std::int64_t(played));
}

// --- sessions

std::int64_t SessionData::SessionTime() const { return TrackingNow() - _currentSessionStartTime; }
std::int64_t SessionData::InactiveTime() const { return TrackingNow() - _sessionLastActivityTime; }
std::int64_t SessionData::TimeSinceFirstSession() const { return TrackingNow() - _firstSessionTime; }

void SessionData::StartNewSession() {
    const bool wasClockAhead = _firstSessionTime > TrackingNow();
    // The first session's time is set once, and again if the clock was turned back past it: with a
    // first session at 5000 and the clock at 4000, TimeSinceFirstSession would be -1000.
    if (_firstSessionTime == 0 || wasClockAhead) _firstSessionTime = TrackingNow();
    ++_sessionNumber;
    // Has to come before the start time moves, or SessionTime would give 0. The span runs from the
    // old session's start to this moment.
    _previousSessionTime = float(SessionTime());
    _currentSessionStartTime = TrackingNow();
    SetLastActivityTime();  // the absence is over, also if the player left while the game was loading
    SetDirty();
}

void SessionData::SetLastActivityTime() { Change(_sessionLastActivityTime, TrackingNow()); }

void SessionData::InternalReset() {
    _sessionNumber = 0;
    _previousSessionTime = 0;
    _firstSessionTime = 0;
    _currentSessionStartTime = TrackingNow();
}

// --- the level

void Corvex::LevelData::StartLevel(const std::string& id, int number) {
    const std::int64_t now = TrackingNow();
    // The number decides, not the id. Starting levels 5, 5, 6, 5 gives attempts 1, 2, 1, 1, and
    // _levelStarTime stays at the first start of such a row.
    if (number != _levelNumber) {
        _attempts = 0;
        _levelStarTime = now;
    }
    ++_attempts;
    _levelId = id;
    _levelNumber = number;
    _attemptStartTime = now;
    SetDirty();
}

// With starts at 100 and 160 and the end at 200, the attempt took 40 seconds and the level 100,
// the pause between attempts included.
void Corvex::LevelData::FinishLevel() {
    TimeInAttempt = float(TrackingNow() - _attemptStartTime);
    TimeInLevel = float(TrackingNow() - _levelStarTime);
}

void Corvex::LevelData::InternalReset() {
    _levelId.clear();
    _levelNumber = _attempts = 0;
}

// --- counters

void TrackingStatusData::RvWatched(int type) {
    ++_totalRVWatched;
    ++_rvsWatchedByType[type];
    SetDirty();
}

void TrackingStatusData::PurchaseDone(const std::string& packageId) {
    ++_totalPurchases;
    ++_purchases[packageId];
    SetDirty();
}

void TrackingStatusData::InternalReset() {
    _totalRVWatched = _egpsPurchased = _totalPurchases = 0;
    _levelLevelAttempts.clear();
    _rvsWatchedByType.clear();
    _purchases.clear();
}

// --- all of it

TrackingData::TrackingData() : JsonComposedPersistentData("tracking_data") {
    AddData(_userData);
    AddData(_sessionData);
    AddData(_levelData);
    AddData(_trackingStatusData);
}

// Raises the lifetime count and the count in a row. The counts per level in _trackingStatusData
// are raised apart from this, by their own AddAttempt.
void TrackingData::StartLevel(const std::string& levelId, int levelNumber) {
    _userData.AddAttempt();
    _levelData.StartLevel(levelId, levelNumber);
}
