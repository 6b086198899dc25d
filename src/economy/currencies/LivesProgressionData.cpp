#include "economy/currencies/LivesProgressionData.h"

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
    const std::int64_t setBack = _infiniteLivesGivenTimeStampSeconds - nowTime;
    if (!IsInfiniteLives() || setBack <= 0) return;
    Change(_endOfInfiniteLivesTimeStampSeconds, _endOfInfiniteLivesTimeStampSeconds - setBack);
    Change(_infiniteLivesGivenTimeStampSeconds, nowTime);
}

void LivesProgressionData::DisableInfiniteLives() {
    Change(_endOfInfiniteLivesTimeStampSeconds, 0);
    Change(_isInfiniteLives, false);
}

void LivesProgressionData::InternalReset() {
    SetLives(_initialLives, 0);
    DisableInfiniteLives();
}
