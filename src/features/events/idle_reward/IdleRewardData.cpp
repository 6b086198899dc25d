#include "features/events/idle_reward/IdleRewardData.h"

#include "core/time/GameTime.h"

void IdleRewardData::IdleRewardPartialData::InternalReset() {
    _isFTUXDone = _hasTutorialStarted = false;
    _lastUseDate = _lastRefreshTimerDate = 0;
}

void IdleRewardData::StartCooldown() { _partialData.SetLastUseDate(GameTime::CurrentGameTimeTimestamp()); }

void IdleRewardData::ResetCooldown() {
    _partialData.SetLastRefreshTimerDate(GameTime::CurrentGameTimeTimestamp());
    _partialData.SetLastUseDate(0);
}

void IdleRewardData::SetTutorialCompletedAfterFBLogin() {
    SetTutorialStarted();
    SetFTUXDone(true);
}

void IdleRewardData::ForgetFuture() {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp();
    _partialData.SetLastUseDate(std::min(LastUseDate(), now));
    _partialData.SetLastRefreshTimerDate(std::min(LastRefreshTimerDate(), now));
}
