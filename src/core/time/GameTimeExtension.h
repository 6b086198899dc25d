#pragma once
#include "core/time/DateTime.h"

// Days and hours of the game's clock, in UTC and as the player's wall clock shows them. A delay picks a whole hour of
// the day by chance, from hoursDelayMin on and before hoursDelayMax. Every timestamp of a local time counts the wall
// clock's reading as if it were UTC.
class GameTimeExtension {
public:
    static constexpr DateTime UnixEpochLocal{1970, 1, 1};

    static DateTime NextDayGameTime();  // the coming midnight
    static DateTime CurrentLocalGameTime();
    static DateTime NextDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax);
    static DateTime NextLocalDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax);
    static DateTime CurrentDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax);
    static DateTime CurrentLocalDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax);

    static std::int64_t NextDayGameTimeTimestamp();
    static std::int64_t NextLocalDayGameTimeTimestamp();
    static std::int64_t CurrentLocalGameTimeTimestamp();
    static std::int64_t NextDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax);
    static std::int64_t NextLocalDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax);
    static std::int64_t CurrentDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax);
    static std::int64_t CurrentLocalDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax);
    static std::int64_t GetUnixLocalTimestampSeconds(const DateTime& time);
};
