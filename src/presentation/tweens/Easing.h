#pragma once
#include "engine/data/EnumNames.h"
#include "engine/data/Fields.h"

namespace MBTweens {

enum class EasingType { Step, Linear, Sine, Quadratic, Cubic, Quartic, Quintic };

// How a change gathers speed and loses it again, over a share of its time.
class Easing {
public:
    static float EaseIn(double s, EasingType type);
    static float EaseOut(double s, EasingType type);
    static float EaseInOut(double s, EasingType type);
    static float EaseInOut(double s, EasingType easeInType, EasingType easeOutType);
    static float Ease(double s, float acceleration, EasingType type);  // in when positive, out when negative
};

}  // namespace MBTweens
ENUM_NAMES(MBTweens::EasingType, Step, Linear, Sine, Quadratic, Cubic, Quartic, Quintic)
