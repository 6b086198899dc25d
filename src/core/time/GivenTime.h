#pragma once
#include <cstdint>

// A while that the player was given: an hour of endless lives, a turn, an offer. Whatever the clock does, it lasts as
// long: it moves along when that is set back, and returns when that is right again, as after an empty battery.
struct GivenTime {
    std::int64_t beginning = 0, end = 0;  // in Unix seconds
    std::int64_t setBack = 0;             // how far both have moved

    void Extend(int seconds, std::int64_t now);  // adds to what is left
    bool FollowClock();                          // whether it has moved
    bool FollowClock(std::int64_t length);       // where only the end was saved
    bool operator==(const GivenTime&) const = default;
};
