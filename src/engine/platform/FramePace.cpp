#include "engine/platform/FramePace.h"

// Whole pictures are counted; what is left over flows in so slowly that nobody sees it.
double FramePace::Count(double passed, double period) {
    constexpr double kStall = 0.1, kNearby = 0.3, kCatchUp = 0.05;
    if (passed > kStall) {
        _uncounted = 0;
        return std::exchange(_hasStalled, true) ? kStall : period;  // one after another: a slow device
    }
    _hasStalled = false;
    _uncounted += passed;
    const double pictures = std::round(_uncounted / period), rest = _uncounted - pictures * period;
    const bool isEven = pictures >= 1 && std::abs(rest) < kNearby * period;
    const double counted = isEven ? pictures * period + rest * kCatchUp : std::max(_uncounted, 0.0);
    _uncounted -= counted;
    return counted;
}
