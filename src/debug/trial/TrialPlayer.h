#pragma once
#include <random>

class LevelsBasedGameplay;

// Plays like somebody on the way to work: sees what merges now and what could with the next ball, aims nearly right,
// and now and then misses the best shot.
class TrialPlayer {
public:
    explicit TrialPlayer(unsigned seed) : _mood(seed) {}

    float ChooseShot(const LevelsBasedGameplay& level);  // where along the board

private:
    float Whim(float size) { return std::normal_distribution<float>(0, size)(_mood); }

    std::mt19937 _mood;
};
