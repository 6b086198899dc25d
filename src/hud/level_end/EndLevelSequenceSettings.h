#pragma once
#include "engine/animation/AnimationCurve.h"

// How long a board may take to come to rest after the last move, and what rains on it after a win.
struct EndLevelSequenceSettings {
    float maxSpeed = 3;
    int waitToLoseTime = 5;  // seconds
    int waitToEndSequenceToFinishTime = 10, maxPowerupsToSpawn = 10;
    AnimationCurve delayCurve, flyTimeCurve;
    int particlesPerCurve = 10;

    FIELDS(maxSpeed, waitToLoseTime, waitToEndSequenceToFinishTime, maxPowerupsToSpawn, delayCurve, flyTimeCurve,
           particlesPerCurve)
};
