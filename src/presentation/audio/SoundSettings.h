#pragma once
#include "engine/data/FieldTable.h"

struct SoundSettings {
    float _minCollisionVelocityToSound = 14;  // of the square of the speed
    FIELDS(_minCollisionVelocityToSound)
};
