#include "economy/currencies/LivesProgressionData.h"

#include "core/time/GameTime.h"

void LivesProgressionData::SetLives(int lives, std::int64_t lastLiveTime) {
    SetStoredLives(std::max(lives, 0));
    SetLastEarnLiveTime(lastLiveTime);
}

void LivesProgressionData::SpendLive(std::int64_t time) {
    SetLastEarnLiveTime(time);
    SpendLive();
}

// Those of an earlier run may be over already without anybody having looked.
void LivesProgressionData::EnableInfiniteLives(int durationSeconds, std::int64_t nowTime) {
    FollowClock(nowTime);
    const std::int64_t from = IsInfiniteLives() ? std::max(_endOfInfiniteLivesTimeStampSeconds, nowTime) : nowTime;
    Change(_endOfInfiniteLivesTimeStampSeconds, from + durationSeconds);
    Change(_infiniteLivesGivenTimeStampSeconds, nowTime);
    Change(_isInfiniteLives, true);
}

void LivesProgressionData::FollowClock(std::int64_t nowTime) {
    if (IsInfiniteLives() && GameTime::FollowClock(nowTime, _infiniteLivesGivenTimeStampSeconds,
                                                   _endOfInfiniteLivesTimeStampSeconds, _infiniteLivesSetBackSeconds))
        SetDirty();
}

void LivesProgressionData::DisableInfiniteLives() {
    Change(_endOfInfiniteLivesTimeStampSeconds, 0);
    Change(_infiniteLivesSetBackSeconds, 0);
    Change(_isInfiniteLives, false);
}

void LivesProgressionData::InternalReset() {
    SetLives(_initialLives, 0);
    DisableInfiniteLives();
}
