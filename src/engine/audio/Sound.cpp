#include "engine/audio/Sound.h"

#include <cmath>
#include <random>

bool Sound::Begins(double now) {
    constexpr double kOneMoment = 0.03;
    if (now - _begunAt < kOneMoment) return false;
    _begunAt = now;
    return true;
}

float Sound::NextPitch(double now) {
    static std::minstd_rand dice(7);  // the game's own chance must not notice
    const bool goesOn = now - _playedAt < _recipe.riseWithin;
    _playedAt = now;
    _step = goesOn ? _step + 1 : 0;
    float semitones = _recipe.rise.empty() ? 0 : _recipe.rise[std::min(_step, _recipe.rise.size() - 1)];
    semitones += _recipe.variety * std::uniform_real_distribution(-1.f, 1.f)(dice);
    return std::exp2(semitones / 12);
}

float Sound::Volume() const {
    const std::size_t last = std::max<std::size_t>(_recipe.rise.size(), 2) - 1;
    return 1 - _recipe.swell * (1 - float(std::min(_step, last)) / float(last));
}
