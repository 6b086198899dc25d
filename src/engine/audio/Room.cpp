#include "engine/audio/Room.h"

#include <cmath>

#include "engine/audio/Synthesizer.h"

Room::Room(float echoSeconds) {
    constexpr int kWays[] = {887, 1171, 1447, 1811};  // no common divisor, so no note of the room's own
    for (std::size_t i = 0; i < _walls.size(); ++i) {
        _walls[i].way.assign(std::size_t(kWays[i]), 0);
        const float seconds = float(kWays[i]) / Synthesizer::kRate;
        _walls[i].keeps = std::pow(0.001f, seconds / std::max(0.01f, echoSeconds));
    }
}

std::array<float, 2> Room::Next(float in) {
    std::array<float, 4> heard;
    float sum = 0;
    for (std::size_t i = 0; i < _walls.size(); ++i) {
        Wall& wall = _walls[i];
        wall.dull += 0.55f * (wall.way[wall.at] - wall.dull);
        heard[i] = wall.dull * wall.keeps;
        sum += heard[i];
    }
    for (std::size_t i = 0; i < _walls.size(); ++i) {
        Wall& wall = _walls[i];
        wall.way[wall.at] = in + heard[i] - sum / 2;
        if (++wall.at == wall.way.size()) wall.at = 0;
    }
    return {heard[0] - heard[2], heard[1] - heard[3]};
}
