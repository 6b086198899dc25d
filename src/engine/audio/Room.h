#pragma once
#include <array>
#include <vector>

// The small wooden room in which every sound is heard: four echoes that feed each other and grow duller.
class Room {
public:
    explicit Room(float echoSeconds);

    // Takes in one moment of a sound and answers with what comes back from the walls, left and right.
    std::array<float, 2> Next(float in);

private:
    struct Wall {
        std::vector<float> way;
        std::size_t at = 0;
        float keeps = 0, dull = 0;
    };
    std::array<Wall, 4> _walls;
};
