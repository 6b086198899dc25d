#pragma once
#include <span>

#include "engine/audio/SoundRecipe.h"

// One of the tones that sound together as a note.
struct Partial {
    float pitch;  // as a multiple of the note's
    float level;
    float haste = 1;  // how many times faster than the note it dies away
};

// None for noise, which has no tones.
inline std::span<const Partial> PartialsOf(Timbre timbre) {
    static constexpr Partial kSine[] = {{1, 1}};
    static constexpr Partial kSoft[] = {{1, 1}, {2, 0.22f, 1.6f}, {3, 0.07f, 2.2f}};
    static constexpr Partial kMarimba[] = {{1, 1}, {2, 0.06f, 1.5f}, {3.93f, 0.32f, 3.5f}, {9.6f, 0.1f, 9}};
    static constexpr Partial kKalimba[] = {{1, 1}, {2, 0.12f, 1.3f}, {3, 0.1f, 2}, {5.8f, 0.16f, 6}, {8.2f, 0.06f, 10}};
    static constexpr Partial kWood[] = {{1, 1}, {2.42f, 0.5f, 1.8f}, {4.3f, 0.3f, 3}, {6.9f, 0.14f, 5}};
    static constexpr Partial kGlass[] = {{1, 1}, {2.76f, 0.42f, 1.5f}, {5.4f, 0.2f, 2.4f}, {8.93f, 0.08f, 4}};
    static constexpr Partial kBell[] = {{1, 1},        {1.003f, 0.5f},      {2, 0.5f, 1.3f},
                                        {3, 0.22f, 2}, {4.2f, 0.14f, 2.6f}, {5.43f, 0.08f, 4}};
    static constexpr Partial kCoin[] = {{1, 1}, {1.51f, 0.35f, 1.3f}, {2.67f, 0.5f, 1.4f}, {4.14f, 0.22f, 2.5f}};
    static constexpr Partial kPluck[] = {{1, 1},           {2, 0.5f, 1.6f},  {3, 0.3f, 2.3f}, {4, 0.18f, 3},
                                         {5, 0.12f, 3.8f}, {6, 0.07f, 4.6f}, {7, 0.04f, 5.5f}};
    static constexpr Partial kBrass[] = {{1, 1},           {2, 0.62f},       {3, 0.42f, 1.1f}, {4, 0.24f, 1.3f},
                                         {5, 0.14f, 1.5f}, {6, 0.08f, 1.8f}, {7, 0.05f, 2}};
    static constexpr Partial kStrings[] = {{0.997f, 0.6f}, {1.003f, 0.6f}, {1.996f, 0.22f}, {2.005f, 0.22f},
                                           {3, 0.16f},     {4.01f, 0.07f}, {5, 0.04f}};
    switch (timbre) {
        case Timbre::Sine: return kSine;
        case Timbre::Soft: return kSoft;
        case Timbre::Marimba: return kMarimba;
        case Timbre::Kalimba: return kKalimba;
        case Timbre::Wood: return kWood;
        case Timbre::Glass: return kGlass;
        case Timbre::Bell: return kBell;
        case Timbre::Coin: return kCoin;
        case Timbre::Pluck: return kPluck;
        case Timbre::Brass: return kBrass;
        case Timbre::Strings: return kStrings;
        case Timbre::Noise: break;
    }
    return {};
}
