#pragma once
#include <vector>

#include "engine/input/Input.h"

// One finger on the screen, with the places where it has been of late.
struct Finger {
    struct Snapshot {
        Vec2 screenPosition{0};
        float age = 0;  // of the finger at that moment
    };
    int index = 0;
    Vec2 screenPosition{0};
    float age = 0;
    std::vector<Snapshot> snapshots;  // the oldest first
};

// When the movement of a finger counts as a swipe. Distances are those on a screen of 200 dots an inch.
struct SwipeSettings {
    float coolDown = 1, timeFrame = 0.5f;
    float angle = 25;  // degrees off the vertical
    float threshold = 100, bigThreshold = 200;
};

// Follows every finger from its first frame to its last.
class Fingers {
public:
    // Once a frame: those that touch the screen now. Places older than that many seconds are forgotten.
    const std::vector<Finger>& Update(float memory);
    static float ScalingFactor() { return 200 / Input::Dpi(); }

private:
    void Follow(const Touch& touch, float memory);

    std::vector<Finger> _fingers;
};
