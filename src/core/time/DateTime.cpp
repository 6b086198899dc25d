#include "core/time/DateTime.h"

#include <cmath>

#include "engine/base/Clock.h"

namespace {
constexpr DateTime kUnixEpoch(1970, 1, 1);
}

TimeSpan TimeSpan::FromSeconds(double seconds) {
    return FromTicks(std::int64_t(std::round(seconds * 1000)) * (kTicksPerSecond / 1000));
}

DateTime DateTime::UtcNow() {
    return kUnixEpoch + TimeSpan::FromTicks(std::int64_t(Clock::DeviceUtc() * TimeSpan::kTicksPerSecond));
}

DateTime DateTime::ToLocalTime() const {
    return *this + TimeSpan::FromWholeSeconds(Clock::LocalOffset((*this - kUnixEpoch).WholeSeconds()));
}
