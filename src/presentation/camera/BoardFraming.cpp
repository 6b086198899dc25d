#include "presentation/camera/BoardFraming.h"

#include "engine/ui/Interface.h"

REGISTER_COMPONENT(BoardFraming);

void BoardFraming::Frame() {
    const Vec2 canvas = Interface::CanvasSize();
    const Rect safeArea = Interface::SafeArea();
    if (canvas == _framedSize && safeArea == _framedSafeArea) return;
    _framedSize = canvas;
    _framedSafeArea = safeArea;

    // The room that is left, in shares of the screen's height. What the board doesn't need lies mostly below it.
    const float low = safeArea.y + _panelsBelow / canvas.y, high = safeArea.Top() - _panelsAbove / canvas.y;
    const float height = std::max(_leastWidth * canvas.y / canvas.x, _board.height / (high - low));
    const float spare = high - low - _board.height / height;
    const float bottom = low + spare * _spareBelow;  // where the board's lower edge is seen
    const float distance = height / 2 / std::tan(glm::radians(_fieldOfView / 2));
    Owner().SetLocalPosition({0, _board.y + (0.5f - bottom) * height, -distance});
}
