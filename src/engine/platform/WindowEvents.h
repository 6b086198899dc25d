#pragma once

class Engine;

// What the user does to the window, or the phone to the game.
class WindowEvents {
public:
    // Hands them to Input and to the game. While the game is in the background it doesn't return.
    static void Poll(Engine& engine);
    static bool WantToQuit();

    // --- for Window
    static void Reset();
};
