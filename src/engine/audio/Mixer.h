#pragma once
#include <array>
#include <memory>
#include <span>

#include "engine/audio/Synthesizer.h"

// One sound on its way to the ear. A change of its volume, a pause and its stop are heard within some milliseconds, not
// at once, which would click.
struct Track {
    std::shared_ptr<const Samples> samples;  // none while nothing plays
    bool loops = false, isPaused = false, isStopped = false;
    float volume = 1;

    // Where it has come to.
    float loudness = 0;  // follows the volume
    std::size_t next = 0;
    bool hasEnded = false;

    void AddTo(std::span<float> sums);
};

// Adds up all that sounds at the same time. The device asks for it from a thread of its own.
class Mixer {
public:
    std::array<Track, 32> tracks;

    void Fill(std::span<std::int16_t> heard);  // pairs of left and right

private:
    std::vector<float> _sums;
};
