#include "features/events/catch_the_thief/CatchTheThiefData.h"

#include "core/time/GameTime.h"

void CatchTheThiefData::CatchTheThiefPartialData::InternalReset() {
    _nextTimeAvailableTimeStamp = 0;
    _thievesCaughtAmount = 0;
    _needsToShowOnBoarding = true;
    _thiefReadyToBeCaught.Set(false);
}

// A clock that was ahead lets nobody wait for longer than he would from now on.
bool CatchTheThiefData::CanSpawn(int cooldown) {
    const std::int64_t now = GameTime::CurrentGameTimeTimestamp(), latest = now + cooldown;
    if (_partialData._nextTimeAvailableTimeStamp > latest) SetNextTimeAvailabilityTimeStamp(latest);
    return now >= _partialData._nextTimeAvailableTimeStamp;
}

void CatchTheThiefData::SetNextTimeAvailabilityTimeStamp(std::int64_t time) {
    _partialData.Set(_partialData._nextTimeAvailableTimeStamp, time);
}

void CatchTheThiefData::ThiefReadyToBeCaught() {
    SetNextTimeAvailabilityTimeStamp(GameTime::CurrentGameTimeTimestamp());
}
