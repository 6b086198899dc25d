#include "core/time/GameTimeExtension.h"

#include "core/time/GameTime.h"
#include "engine/base/Random.h"

namespace {
DateTime AtRandomHour(const DateTime& day, int hoursDelayMin, int hoursDelayMax) {
    return day.Date() + TimeSpan::FromWholeSeconds(Random::Range(hoursDelayMin, hoursDelayMax) * 3600);
}
}  // namespace

DateTime GameTimeExtension::NextDayGameTime() { return GameTime::CurrentGameTime().Date() + TimeSpan::FromDays(1); }
DateTime GameTimeExtension::CurrentLocalGameTime() { return GameTime::CurrentGameTime().ToLocalTime(); }

DateTime GameTimeExtension::NextDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax) {
    return AtRandomHour(NextDayGameTime(), hoursDelayMin, hoursDelayMax);
}
DateTime GameTimeExtension::NextLocalDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax) {
    return AtRandomHour(NextDayGameTime().ToLocalTime(), hoursDelayMin, hoursDelayMax);
}
DateTime GameTimeExtension::CurrentDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax) {
    return AtRandomHour(GameTime::CurrentGameTime(), hoursDelayMin, hoursDelayMax);
}
DateTime GameTimeExtension::CurrentLocalDayGameTimeDelay(int hoursDelayMin, int hoursDelayMax) {
    return AtRandomHour(CurrentLocalGameTime(), hoursDelayMin, hoursDelayMax);
}

std::int64_t GameTimeExtension::NextDayGameTimeTimestamp() {
    return GameTime::GetUnixTimestampSeconds(NextDayGameTime());
}
std::int64_t GameTimeExtension::NextLocalDayGameTimeTimestamp() {
    return GameTime::GetUnixTimestampSeconds(NextDayGameTime().ToLocalTime());
}
std::int64_t GameTimeExtension::CurrentLocalGameTimeTimestamp() {
    return GetUnixLocalTimestampSeconds(CurrentLocalGameTime());
}
std::int64_t GameTimeExtension::NextDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax) {
    return GetUnixLocalTimestampSeconds(NextDayGameTimeDelay(hoursDelayMin, hoursDelayMax));
}
std::int64_t GameTimeExtension::NextLocalDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax) {
    return GetUnixLocalTimestampSeconds(NextLocalDayGameTimeDelay(hoursDelayMin, hoursDelayMax));
}
std::int64_t GameTimeExtension::CurrentDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax) {
    return GetUnixLocalTimestampSeconds(CurrentDayGameTimeDelay(hoursDelayMin, hoursDelayMax));
}
std::int64_t GameTimeExtension::CurrentLocalDayGameTimeDelayTimestamp(int hoursDelayMin, int hoursDelayMax) {
    return GetUnixLocalTimestampSeconds(CurrentLocalDayGameTimeDelay(hoursDelayMin, hoursDelayMax));
}

std::int64_t GameTimeExtension::GetUnixLocalTimestampSeconds(const DateTime& time) {
    return (time - UnixEpochLocal).WholeSeconds();
}
