#pragma once
#include <string>

#include "engine/base/Math.h"
#include "engine/streams/Subject.h"

class Engine;

// The window or the phone's screen, and what its user does to it.
class Window {
public:
    static bool Open(const std::string& title,
                     const Vec2Int& size);  // false, with the reason in the log, without a display
    static void Close();
    static bool IsOpen();

    // Hands them to Input and to the game. While the game is in the background it doesn't return.
    static void PollEvents(Engine& engine);
    static bool WantsToQuit();
    static Subject<>& OnLowMemory();  // raised by the device; where there is no such notice, by tests
    static void Show();           // puts what was drawn on the screen; waits for it
    static double FramePeriod();  // seconds between two pictures of the screen

    // --- for the graphics processor
    static bool MakeContext();  // hidden if no window is open; false where nothing can draw
    static void LoseContext();
    static Vec2Int PixelSize();
};
