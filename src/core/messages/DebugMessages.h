#pragma once
#include "engine/data/Fields.h"

// What testers and scripts ask of the game.
namespace DebugMessages {

struct DEBUG_GoToNextState {
    bool goToNextLevel = false;  // without a visit to the city

    FIELDS(goToNextLevel)
};

}  // namespace DebugMessages
