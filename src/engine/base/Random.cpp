/*
 * Draws come from one 64-bit state that all callers share: each draw steps it and scrambles its
 * old value into 32 bits, which the ranges then scale.
 */
#include "engine/base/Random.h"

#include <bit>

void Random::Seed(std::uint64_t seed) {
    _state = seed * 2 + 1;
    Next();
    _state += seed;
    Next();
}

// PCG: small, quick and even.
std::uint32_t Random::Next() {
    const std::uint64_t old = _state;
    _state = old * 6364136223846793005ULL + 1442695040888963407ULL;
    return std::rotr(std::uint32_t(((old >> 18) ^ old) >> 27), int(old >> 59));
}

int Random::Range(int least, int end) {
    if (end <= least) return least;
    // Widened first, since end - least can overflow an int. The upper half of the product stays
    // below span: for Range(0, 6) a draw of 2^31 gives 3.
    const std::uint64_t span = std::uint64_t(std::int64_t(end) - least);
    return int(least + std::int64_t(span * Next() >> 32));
}

float Random::Range(float least, float most) {
    constexpr float kSteps = (1 << 24) - 1;
    // A float holds 24 bits exactly, so the share reaches both 0 and 1.
    const float share = float(Next() >> 8) / kSteps;
    return share == 1 ? most : least + (most - least) * share;
}

Vec3 Random::InsideUnitSphere() {
    for (;;)
        if (const Vec3 p{Range(-1.f, 1.f), Range(-1.f, 1.f), Range(-1.f, 1.f)}; glm::dot(p, p) <= 1) return p;
}
