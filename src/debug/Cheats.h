#pragma once

// What testers may do to the running game by touches and keys. It takes a debug build that was started with --debug;
// script lines work without it.
class Cheats {
public:
    static bool AreAllowed() { return DEBUG_BUILD && _areAllowed; }
    static void Allow(bool areAllowed) { _areAllowed = areAllowed; }

private:
    static inline bool _areAllowed = false;
};
