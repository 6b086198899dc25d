#include "engine/base/Clock.h"

#include <chrono>
#include <ctime>
#include <optional>

namespace {
// Unlike the steady clock of the standard library it goes on while the device sleeps.
double SecondsSinceBoot() {
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}

double started = SecondsSinceBoot();
bool isSimulated = false;
double startedUtc = 0;
std::optional<int> fixedOffset;

double SystemUtc() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}
}  // namespace

bool Clock::IsSimulated() { return isSimulated; }

double Clock::RealSinceStart() { return isSimulated ? _simulatedReal : SecondsSinceBoot() - started; }

double Clock::DeviceUtc() { return (isSimulated ? startedUtc + _simulatedReal : SystemUtc()) + _deviceShift; }

int Clock::LocalOffset(std::int64_t utcSeconds) {
    if (fixedOffset) return *fixedOffset;
    const std::time_t moment = utcSeconds;
    std::tm local{};
    return localtime_r(&moment, &local) ? int(local.tm_gmtoff) : 0;
}

void Clock::FixLocalOffset(int seconds) { fixedOffset = seconds; }

void Clock::Reset(bool simulated, double startUtc) {
    _delta = _unscaledDelta = _frameDelta = 0;
    _scale = 1;
    _now = _unscaledNow = _physicsDebt = _simulatedReal = 0;
    _frame = _stepsTaken = 0;
    isSimulated = simulated;
    started = SecondsSinceBoot();
    startedUtc = startUtc ? startUtc : std::floor(SystemUtc());  // a script finds the same seconds at every run
    _deviceShift = !simulated && startUtc ? startUtc - SystemUtc() : 0;
    fixedOffset = simulated ? std::optional(0) : std::nullopt;
}

void Clock::BeginFrame(double realSeconds) {
    _simulatedReal += realSeconds;
    const double passed = realSeconds > kLongestFrame ? kLongestFrame : realSeconds;
    _unscaledDelta = float(passed);
    _delta = _frameDelta = float(passed * _scale);
    _unscaledNow += passed;
    _now += passed * _scale;
    _physicsDebt += passed * _scale;
    _stepsTaken = 0;
    ++_frame;
}

bool Clock::TakePhysicsStep() {
    constexpr double kRounding = 1e-9;
    if (_physicsDebt + kRounding < kPhysicsStep) return false;
    if (_stepsTaken == kMostSteps) {  // the phone can't keep up: let the board run slower rather than the frame
        _physicsDebt = 0;
        return false;
    }
    _physicsDebt -= kPhysicsStep;
    ++_stepsTaken;
    _delta = kPhysicsStep;
    return true;
}

void Clock::EndPhysics() { _delta = _frameDelta; }
