#pragma once
#include "engine/input/Input.h"

namespace Touches {

// A finger on the screen, from where it came down. Places are pixels from the lower left.
class TouchInfo {
public:
    enum TouchMoveDirection { UP, RIGHT, DOWN, LEFT, OTHER };

    static inline float StationaryDelta = 0;  // the least movement in a frame that has a direction

    TouchInfo(int finger, const Vec2& place);

    int id = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 delta{0};  // from the place now to the one before
    Vec2 position{0}, previousPosition{0}, startPosition{0};
    double startTime = 0;

    void UpdatePosition(const Vec2& newPosition);
    bool IsStationary() const;  // still where it came down
    bool IsTap() const { return IsStationary(); }
    TouchMoveDirection GetTouchMoveDirection() const;  // of this frame's movement; none of an exact diagonal

    static float GetDPI() { return Input::Dpi(); }
};

}  // namespace Touches
