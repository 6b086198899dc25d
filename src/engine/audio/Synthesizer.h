#pragma once
#include <cstdint>
#include <vector>

struct SoundRecipe;

// A sound ready to be heard: 44,100 pairs of left and right a second.
using Samples = std::vector<std::int16_t>;

// Makes sounds from their recipes. It has a source of chance of its own, so what is heard never changes the game, and
// the same recipe always sounds the same.
class Synthesizer {
public:
    static constexpr int kRate = 44100;
    static constexpr float kLoudest = 0.5f;  // of what the device can give: room for others beside it

    static Samples Render(const SoundRecipe& recipe);

    // Another one whenever recipes sound different than before.
    static std::size_t Fingerprint();
};
