#include "features/events/fruit_levels/BonusFruitLevelsData.h"

#include "core/time/GameTime.h"

namespace {
std::int64_t Now() { return GameTime::CurrentGameTimeTimestamp(); }
}  // namespace

void BonusFruitLevelsData::StartCooldown() { SetLastUseDate(Now()); }

void BonusFruitLevelsData::ResetCooldown() {
    SetLastRefreshTimerDate(Now());
    SetLastUseDate(0);
}

void BonusFruitLevelsData::KeepOutOfFuture() {
    SetLastUseDate(std::min(_lastUseDate, Now()));
    SetLastRefreshTimerDate(std::min(_lastRefreshTimerDate, Now()));
}

void BonusFruitLevelsData::SetNextLevel(int totalLevels) {
    const int next = _currentLevelIndex + 1;
    SetCurrentLevelIndex(next < totalLevels ? next : 0);
}

void BonusFruitLevelsData::InternalReset() {
    SetLastUseDate(0);
    SetLastRefreshTimerDate(0);
    SetCurrentLevelIndex(0);
    SetRewardDue(false);
}
