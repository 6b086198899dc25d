#pragma once

// How long each frame counts for the game. The screen shows its pictures evenly, but the program wakes a little early
// or late: motion by those times would shiver.
class FramePace {
public:
    // Takes the real seconds since the last frame, and those between two pictures of the screen. After a stall the game
    // goes on from where it was.
    double Count(double passed, double period);

private:
    double _uncounted = 0;
    bool _hasStalled = false;
};
