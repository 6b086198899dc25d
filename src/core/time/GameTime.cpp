#include "core/time/GameTime.h"

#include "engine/base/Clock.h"

DateTime GameTime::CurrentGameTime() {
    return gameTimeCountStart + TimeSpan::FromSeconds(Clock::RealSinceStart() - countStartTimestamp);
}

std::int64_t GameTime::CurrentGameTimeTimestamp() { return GetUnixTimestampSeconds(CurrentGameTime()); }

std::int64_t GameTime::GetUnixTimestampSeconds(const DateTime& time) { return (time - UnixEpoch).WholeSeconds(); }

void GameTime::ResetTime() { UpdateTime(DateTime::UtcNow(), Clock::RealSinceStart()); }

void GameTime::UpdateTime(const DateTime& gameTime, double timeSinceSturtup) {
    gameTimeCountStart = gameTime;
    countStartTimestamp = timeSinceSturtup;
}
