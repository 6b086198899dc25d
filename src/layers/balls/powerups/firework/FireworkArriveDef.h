#pragma once
#include "engine/data/FieldTable.h"

// What the rockets of a firework do where they land, and how many there are.
struct FireworkArriveDef {
    enum class ArriveType { DYNAMITE, DYNAMITE_NO_SHOCKWAVE, STAR };

    ArriveType type = ArriveType::DYNAMITE;
    float radius = 2;
    float shockwaveForce = 10, shockwaveRadius = 5;
    int numFireworks = 1;

    FIELDS(type, radius, shockwaveForce, shockwaveRadius, numFireworks)
};
ENUM_NAMES(FireworkArriveDef::ArriveType, DYNAMITE, DYNAMITE_NO_SHOCKWAVE, STAR)
