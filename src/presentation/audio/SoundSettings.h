#pragma once
#include "engine/data/FieldTable.h"

// How hard balls must meet to be heard.
struct SoundSettings {
    float _minCollisionVelocityToSound = 14;  // of the square of the speed
    FIELDS(_minCollisionVelocityToSound)
};
