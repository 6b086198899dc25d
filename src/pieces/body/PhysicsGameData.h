/*
 * Groups the physics settings with their defaults; gravity is stored as one number and handed out
 * as a vector along y, where a negative number pulls down.
 */
#pragma once
#include "engine/data/FieldTable.h"

// How everything on the board falls, slides and bounces.
struct PhysicsGameData {
    float _gravity = -40;
    float sleepThreshold = 0.05f;
    int defaultSolverIterations = 30;
    float airDrag = 0.15f, airAngularDrag = 1;
    float dynamicFriction = 0.3f, staticFriction = 0.3f, bounciness = 0.3f;

    Vec3 Gravity() const { return {0, _gravity, 0}; }
    FIELDS(_gravity, sleepThreshold, defaultSolverIterations, airDrag, airAngularDrag, dynamicFriction, staticFriction,
           bounciness)
};
