#include "features/season/daily_bonus/DailyBonusData.h"

#include "core/time/GameTime.h"

// Its zone is that of the moment itself: the clocks may be changed in the night before.
void DailyBonusData::DailyBonusPartialData::SetNextTime(std::int64_t time) {
    Change(_nextTimeAvailableTimeStamp, time);
    Change(_nextTimeZone, Clock::LocalOffset(time - Clock::LocalOffset(time)));
}

std::int64_t DailyBonusData::SecondsToNextTime() const {
    return NextTimeAvailableTimeStamp() - _partialData._nextTimeZone - GameTime::CurrentGameTimeTimestamp();
}

void DailyBonusData::DailyBonusPartialData::InternalReset() {
    _nextTimeAvailableTimeStamp = 0;
    _rewardListIndex = 0;
    _previousRewards.clear();
    SetDay(1);
    SetCollected(true);
}

void DailyBonusData::AddDailyDay(DailyBonusDayNRewards entry) {
    auto& collected = _partialData._previousRewards;
    collected.push_back(std::move(entry));
    if (int(collected.size()) > kPreviousRewards) collected.erase(collected.begin());
    _partialData.SetDirty();
    if (CurrentLoginDay().Get() + 1 >= kMaxDay)
        ResetAfterMaxDay();
    else
        _partialData.SetDay(CurrentLoginDay().Get() + 1);
    _partialData.SetCollected(true);
}

void DailyBonusData::AddRewardToDay(DailyBonusDayNRewards entry) {
    auto& collected = _partialData._previousRewards;
    if (!collected.empty()) collected.pop_back();
    collected.push_back(std::move(entry));
    _partialData.SetDirty();
}

void DailyBonusData::ResetAfterMaxDay() {
    _partialData._previousRewards.clear();
    _partialData.SetRewardListIndex(0);
    _partialData.SetDay(1);
}

void DailyBonusData::ReadyToBeOpened() {
    _partialData.SetNextTime(GameTime::CurrentGameTimeTimestamp());
    _partialData.SetCollected(false);
}
