#pragma once
#include "core/services/System.h"

// Shows the game's screens, one above the other.
class UiSystem : public Corvex::System {
public:
    static void RemoveAllScreens();  // at once, without their transitions
};
