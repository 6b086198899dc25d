#pragma once
#include "engine/data/FieldTable.h"

// When the player is asked to rate the game.
struct AppRaterData {
    bool enabled = true;
    int _showAppRaterAfterLevel = 50;
    FIELDS(enabled, _showAppRaterAfterLevel)
};
