#include "core/time/GameTime.h"

#include "engine/assets/Preferences.h"
#include "engine/base/Clock.h"

namespace {
constexpr std::string_view kServerAhead = "server_time.ahead";  // of the device's clock, in seconds
constexpr std::string_view kServerTime = "server_time.last";    // what it said, in Unix seconds
}  // namespace

DateTime GameTime::CurrentGameTime() {
    return gameTimeCountStart + TimeSpan::FromSeconds(Clock::RealSinceStart() - countStartTimestamp);
}

std::int64_t GameTime::CurrentGameTimeTimestamp() { return GetUnixTimestampSeconds(CurrentGameTime()); }

std::int64_t GameTime::GetUnixTimestampSeconds(const DateTime& time) { return (time - UnixEpoch).WholeSeconds(); }

// The device's clock may have been set since the server was asked. It is never earlier than the server has said, and of
// two that may be right the earlier one takes nothing away from the player. One that was days behind, and no longer is,
// had an empty battery: to correct it by as much again would end all that was paid for.
void GameTime::ResetTime() {
    constexpr int kDay = 86400;
    const int ahead = Preferences::GetInt(kServerAhead);
    const DateTime device = DateTime::UtcNow();
    const DateTime said = UnixEpoch + TimeSpan::FromWholeSeconds(std::atoll(Preferences::GetText(kServerTime).c_str()));
    const bool wasSet = ahead >= kDay && (said - device).WholeSeconds() < ahead / 2;
    const DateTime corrected = device + TimeSpan::FromWholeSeconds(wasSet ? 0 : ahead);
    const DateTime earlier = std::min(device, corrected), later = std::max(device, corrected);
    UpdateTime(earlier >= said ? earlier : std::max(later, said), Clock::RealSinceStart());
}

void GameTime::RememberServerTime() {
    Preferences::SetInt(kServerAhead, int((CurrentGameTime() - DateTime::UtcNow()).WholeSeconds()));
    Preferences::SetText(kServerTime, std::to_string(CurrentGameTimeTimestamp()));
}

void GameTime::UpdateTime(const DateTime& gameTime, double timeSinceSturtup) {
    gameTimeCountStart = gameTime;
    countStartTimestamp = timeSinceSturtup;
    awaitsServerUntil = 0;
}

bool GameTime::HasPassed(std::int64_t end) {
    return end <= 0 || (end <= CurrentGameTimeTimestamp() && !IsServerAwaited());
}
bool GameTime::IsServerAwaited() { return Clock::RealSinceStart() < awaitsServerUntil; }
void GameTime::AwaitServer(double longest) { awaitsServerUntil = Clock::RealSinceStart() + longest; }
