#include "core/time/GameTime.h"

#include "engine/assets/Preferences.h"
#include "engine/base/Clock.h"

namespace {
constexpr std::string_view kServerAhead = "server_time.ahead";  // of the device's clock, in seconds
}

DateTime GameTime::CurrentGameTime() {
    return gameTimeCountStart + TimeSpan::FromSeconds(Clock::RealSinceStart() - countStartTimestamp);
}

std::int64_t GameTime::CurrentGameTimeTimestamp() { return GetUnixTimestampSeconds(CurrentGameTime()); }

std::int64_t GameTime::GetUnixTimestampSeconds(const DateTime& time) { return (time - UnixEpoch).WholeSeconds(); }

void GameTime::ResetTime() {
    UpdateTime(DateTime::UtcNow() + TimeSpan::FromWholeSeconds(Preferences::GetInt(kServerAhead)),
               Clock::RealSinceStart());
}

void GameTime::RememberServerTime() {
    Preferences::SetInt(kServerAhead, int((CurrentGameTime() - DateTime::UtcNow()).WholeSeconds()));
}

void GameTime::UpdateTime(const DateTime& gameTime, double timeSinceSturtup) {
    gameTimeCountStart = gameTime;
    countStartTimestamp = timeSinceSturtup;
}
