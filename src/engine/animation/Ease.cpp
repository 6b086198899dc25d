/*
 * Turns a share of the time into an eased share. Eased settles the ends and the two simple cases
 * itself and derives the Out and InOut forms from the formulas in EasedIn.
 */
#include "engine/animation/Ease.h"

#include <cmath>

#include "engine/base/Math.h"

namespace {
// Four parabolas that meet at height 1, each with its lowest point at middle / kWidth.
float Bounce(float t) {
    constexpr float kStrength = 7.5625f, kWidth = 2.75f;
    if (t < 1 / kWidth) return kStrength * t * t;
    const float middle = t < 2 / kWidth ? 1.5f : t < 2.5f / kWidth ? 2.25f : 2.625f;
    const float height = t < 2 / kWidth ? 0.75f : t < 2.5f / kWidth ? 0.9375f : 0.984375f;
    t -= middle / kWidth;
    return kStrength * t * t + height;
}

// Each family by its "in" form; the others are its mirror images.
float EasedIn(Ease family, float t) {
    switch (family) {
        case Ease::InQuad: return t * t;
        case Ease::InCubic: return t * t * t;
        case Ease::InCircular: return 1 - std::sqrt(1 - t * t);
        case Ease::InBack: return t * t * (2.70158f * t - 1.70158f);
        case Ease::InElastic: return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
        case Ease::InBounce: return 1 - Bounce(1 - t);
        default: return t;
    }
}
}  // namespace

float Eased(Ease ease, float time) {
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (ease == Ease::Linear) return time;
    if (ease == Ease::Hold) return 0;

    // Needs the enum to list its families in threes, in this order: OutBack has index 10, so the
    // remainder 1 leads back to InBack and picks the mirrored form.
    const int index = int(ease) - int(Ease::InQuad);
    const Ease family = Ease(int(ease) - index % 3);
    switch (index % 3) {
        case 0: return EasedIn(family, time);
        case 1: return 1 - EasedIn(family, 1 - time);
        default: return time < 0.5f ? EasedIn(family, 2 * time) / 2 : 1 - EasedIn(family, 2 - 2 * time) / 2;
    }
}
