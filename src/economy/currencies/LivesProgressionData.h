#pragma once
#include "core/persistence/PersistentBaseData.h"
#include "core/time/GivenTime.h"

// The player's lives. The one that is at stake in the running level is counted apart, and is lost if the game ends
// meanwhile.
class LivesProgressionData : public PersistentBaseData {
public:
    explicit LivesProgressionData(int initialLives) : _lives(initialLives), _initialLives(initialLives) {}

    int Lives() const { return _lives + _currentPlayingLive; }
    void SetStoredLives(int lives) { Change(_lives, lives); }
    std::int64_t LastEarnLiveTime() const { return _lastEarnLiveTime; }
    void SetLastEarnLiveTime(std::int64_t time) { Change(_lastEarnLiveTime, time); }
    int CurrentPlayingLive() const { return _currentPlayingLive; }
    void SetCurrentPlayingLive(int live) { _currentPlayingLive = live; }

    void SetLives(int lives, std::int64_t lastLiveTime);
    void SpendLive() { SetStoredLives(std::max(_lives - 1, 0)); }
    void SpendLive(std::int64_t time);
    void AddNewLive() { SetStoredLives(_lives + 1); }

    bool IsInfiniteLives() const { return _isInfiniteLives.Get(); }
    const Reactive<bool>& IsInfiniteLivesReactive() const { return _isInfiniteLives; }
    std::int64_t EndOfInfiniteLivesTimeStampSeconds() const { return _infiniteLives.end; }
    void EnableInfiniteLives(int durationSeconds, std::int64_t nowTime);  // adds to what is left
    void DisableInfiniteLives();
    void FollowClock();

    void InternalReset() override;

    FIELDS(_lives, _lastEarnLiveTime, _isInfiniteLives, (_infiniteLives.end, "_endOfInfiniteLivesTimeStampSeconds"),
           (_infiniteLives.beginning, "_infiniteLivesGivenTimeStampSeconds"),
           (_infiniteLives.setBack, "_infiniteLivesSetBackSeconds"))

private:
    int _lives;
    std::int64_t _lastEarnLiveTime = 0;  // game time from which the next life is counted
    Reactive<bool> _isInfiniteLives;
    GivenTime _infiniteLives;
    int _initialLives;
    int _currentPlayingLive = 0;
};
