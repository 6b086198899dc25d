#pragma once
#include "core/time/DateTime.h"

// The game's own clock, which every timer reads: the time of the last answer of the game server, and what has really
// passed since. Moving the device's clock doesn't move it.
class GameTime {
public:
    static constexpr DateTime UnixEpoch{1970, 1, 1};

    static DateTime CurrentGameTime();
    static std::int64_t CurrentGameTimeTimestamp();  // Unix seconds
    static std::int64_t GetUnixTimestampSeconds(const DateTime& time);

    static void ResetTime();  // to the device's clock, and how far the server was ahead of it the last time
    static void RememberServerTime();
    static void UpdateTime(const DateTime& gameTime, double timeSinceSturtup);

    // Whether that time is over, so that what ends with it may be taken away. While the game server is being asked what
    // time it is, none is: the device's clock may be far ahead.
    static bool HasPassed(std::int64_t end);  // also if there is none: 0 or less
    static bool IsServerAwaited();
    static void AwaitServer(double longest);  // seconds

private:
    static inline DateTime gameTimeCountStart;
    static inline double countStartTimestamp = 0;
    static inline double awaitsServerUntil = 0;
};
