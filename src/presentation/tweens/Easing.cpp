/*
 * Maps a share of time from 0 to 1 to the share of a change that is done by then. Step and Linear
 * are the same in all directions and are dealt with first, then Sine, and the rest are powers.
 */
#include "presentation/tweens/Easing.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Math.h"

namespace MBTweens {

namespace {
int PowerOf(EasingType type) {
    if (type < EasingType::Quadratic || type > EasingType::Quintic) throw std::logic_error("no such easing");
    // Counts on the enum listing the powers in rising order without gaps: Quadratic gives 2 and
    // Quintic 5.
    return int(type) - int(EasingType::Quadratic) + 2;
}
bool IsUneased(EasingType type) { return type == EasingType::Step || type == EasingType::Linear; }
// Step jumps from 0 to 1 at the half.
double Uneased(double s, EasingType type) { return type == EasingType::Linear ? s : s < 0.5 ? 0 : 1; }
}  // namespace

float Easing::EaseIn(double s, EasingType type) {
    if (IsUneased(type)) return float(Uneased(s, type));
    if (type == EasingType::Sine) return float(std::sin(s * kPi / 2 - kPi / 2) + 1);
    return float(std::pow(s, PowerOf(type)));
}

float Easing::EaseOut(double s, EasingType type) {
    if (IsUneased(type)) return float(Uneased(s, type));
    if (type == EasingType::Sine) return float(std::sin(s * kPi / 2));
    // EaseIn turned round: Cubic at 0.5 gives 0.875 here and 0.125 there.
    return float(1 - std::pow(1 - s, PowerOf(type)));
}

float Easing::EaseInOut(double s, EasingType type) {
    if (IsUneased(type)) return float(Uneased(s, type));
    if (type == EasingType::Sine) return float((std::sin(s * kPi - kPi / 2) + 1) / 2);
    // Each half is a curve at half size: Quadratic gives 0.125 at 0.25 and 0.875 at 0.75.
    return float(s < 0.5 ? 0.5 * std::pow(2 * s, PowerOf(type)) : 1 - 0.5 * std::pow(2 - 2 * s, PowerOf(type)));
}

float Easing::EaseInOut(double s, EasingType easeInType, EasingType easeOutType) {
    // Apart from Step, the types all pass through 0.5 at the half, so changing over there makes no
    // jump.
    return EaseInOut(s, s >= 0.5 ? easeOutType : easeInType);
}

float Easing::Ease(double s, float acceleration, EasingType type) {
    const float eased = acceleration > 0 ? EaseIn(s, type) : acceleration < 0 ? EaseOut(s, type) : float(s);
    // The size of the acceleration is the weight of the curve against a straight line. With -0.5
    // and Quadratic, s = 0.5 eases out to 0.75 and ends up at 0.625. Weights above 1 go beyond the
    // curve.
    return LerpUnclamped(float(s), eased, std::abs(acceleration));
}

}  // namespace MBTweens
