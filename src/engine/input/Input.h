#pragma once
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/streams/Subject.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

// A finger on the screen; on a desktop the left mouse button is finger 0. Positions are pixels from the lower left.
struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position{0}, delta{0};
};

// What the player's hands do, sampled once a frame before anything is updated.
class Input {
public:
    static const std::vector<Touch>& Touches();
    static bool WasPointerPressed();  // the first finger or mouse button, in this frame
    static bool WasPointerReleased();
    static Vec2 PointerPosition();

    // Keys by name: "Escape", "Space", "LeftArrow", "LeftAlt", "Alpha0", "Comma", "Mouse1".
    static bool WasKeyPressed(std::string_view key);
    static bool IsKeyHeld(std::string_view key);
    static std::string_view TypedText();  // in this frame

    static Vec2 ScreenSize();  // in pixels
    static float Dpi();        // 160 where the device doesn't say

    // --- for the window and for scripts: what happened since the last frame
    static void Press(int finger, const Vec2& position);
    static void Move(int finger, const Vec2& position);
    static void Release(int finger);
    static void Cancel(int finger);
    static void CancelAll();  // whoever covers the game hears of their release
    static void SetKey(std::string_view key, bool isDown);
    static void Type(std::string_view text);
    static void SetScreen(const Vec2& size, float dpi);

    static void Sample();  // by the frame loop
    static void Reset();
};
