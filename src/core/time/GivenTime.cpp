#include "core/time/GivenTime.h"

#include "core/time/GameTime.h"

void GivenTime::Extend(int seconds, std::int64_t now) {
    FollowClock();
    beginning = now;
    end = std::max(end, now) + seconds;
}

bool GivenTime::FollowClock() {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    const std::int64_t move = now < beginning ? now - beginning : now >= beginning + setBack ? setBack : 0;
    beginning += move;
    end += move;
    setBack -= move;
    return move != 0;
}

bool GivenTime::FollowClock(std::int64_t length) {
    beginning = end - length;
    return FollowClock();
}
