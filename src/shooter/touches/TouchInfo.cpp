/*
 * Follows one finger and works out from its places whether it rests and which way it swipes.
 */
#include "shooter/touches/TouchInfo.h"

#include "engine/base/Clock.h"

namespace Touches {

TouchInfo::TouchInfo(int finger, const Vec2& place)
    : id(finger), position(place), previousPosition(place), startPosition(place), startTime(Clock::UnscaledNow()) {}

void TouchInfo::UpdatePosition(const Vec2& newPosition) {
    // The old place must be saved before it is overwritten. Going from (10, 10) to (10, 30) gives
    // a delta of (0, -20), which counts as UP because delta points backwards.
    previousPosition = position;
    position = newPosition;
    delta = previousPosition - position;
}

// A hundredth of an inch: 3 pixels at 300 dots per inch.
bool TouchInfo::IsStationary() const { return glm::distance(startPosition, position) < 0.01f * GetDPI(); }

TouchInfo::TouchMoveDirection TouchInfo::GetTouchMoveDirection() const {
    constexpr float MaxSnapDelta = 0.70710677f;  // sine and cosine of 45 degrees
    const float length = glm::length(delta);
    // The test for 0 prevents a division by zero when StationaryDelta is 0.
    if (length < StationaryDelta || length == 0) return OTHER;
    const Vec2 way = delta / length;
    if (std::abs(way.y) + MaxSnapDelta > 1 && std::abs(way.x) < MaxSnapDelta) return way.y > 0 ? DOWN : UP;
    if (std::abs(way.x) + MaxSnapDelta > 1 && std::abs(way.y) < MaxSnapDelta) return way.x > 0 ? LEFT : RIGHT;
    return OTHER;
}

}  // namespace Touches
