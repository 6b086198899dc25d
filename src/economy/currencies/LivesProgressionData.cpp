#include "economy/currencies/LivesProgressionData.h"

void LivesProgressionData::SetLives(int lives, std::int64_t lastLiveTime) {
    SetStoredLives(std::max(lives, 0));
    SetLastEarnLiveTime(lastLiveTime);
}

void LivesProgressionData::SpendLive(std::int64_t time) {
    SetLastEarnLiveTime(time);
    SpendLive();
}

void LivesProgressionData::EnableInfiniteLives(int durationSeconds, std::int64_t nowTime) {
    _infiniteLives.Extend(durationSeconds, nowTime);
    SetDirty();
    Change(_isInfiniteLives, true);
}

void LivesProgressionData::FollowClock() {
    if (_infiniteLives.FollowClock()) SetDirty();
}

void LivesProgressionData::DisableInfiniteLives() {
    Change(_infiniteLives, {});
    Change(_isInfiniteLives, false);
}

void LivesProgressionData::InternalReset() {
    SetLives(_initialLives, 0);
    DisableInfiniteLives();
}
