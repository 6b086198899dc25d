#pragma once
#include <cstdint>

#include "engine/base/Math.h"

// The one source of chance. The game never seeds it; scripts and tests do, so that a game can be played again.
class Random {
public:
    static void Seed(std::uint64_t seed);

    static int Range(int least, int end);         // end excluded; least when there is nothing between
    static float Range(float least, float most);  // both ends included
    static float Value() { return Range(0.f, 1.f); }

    static Vec3 InsideUnitSphere();

private:
    static std::uint32_t Next();
    static inline std::uint64_t _state = 0x853c49e6748fea9bULL;
};
