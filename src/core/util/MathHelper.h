#pragma once

class MathHelper {
public:
    static constexpr float Pi = 3.14159274f;
    static constexpr float HalfPi = 1.57079637f;

    // Goes on past both ends.
    static float Lerp(double from, double to, double step) { return float((to - from) * step + from); }
};
