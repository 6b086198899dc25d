#pragma once
#include "engine/data/FieldTable.h"

// How many lives a player can hold, and how fast they come back.
class LivesDefinition {
public:
    int MaxLives() const { return _maxLives; }
    int SecondsForNewLive() const { return _debug ? 60 : _secondsForNewLive; }
    void DebugSwitchSecondsForNewLives() { _debug = !_debug; }

    FIELDS(_maxLives, _secondsForNewLive)

private:
    int _maxLives = 5;
    int _secondsForNewLive = 600;
    bool _debug = false;
};
