#pragma once
#include <cstdint>

#include "engine/streams/Subscription.h"

class GameTrackingSystem;

// Times the moves of a player's very first level.
class FirstLevelTracker {
public:
    explicit FirstLevelTracker(GameTrackingSystem& tracking);

    // In milliseconds.
    std::int64_t GetCurrentLevelTime() const;  // since the first move
    std::int64_t GetCurrentRoomTime() const;
    void ResetRoomTime();

private:
    void OnMoveSpent(int moveNumber);

    GameTrackingSystem& _tracking;
    double _firstMoveInLevelTimestamp = 0, _previousMoveInLevelTimestamp = 0, _previousRoomInLevelTimestamp = 0;
    Subscription _disposable;
};
