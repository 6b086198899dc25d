#pragma once
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/bullet/ContactList.h"
#include "engine/physics/bullet/PairList.h"
#include "engine/physics/bullet/PlanarSolver.h"
#include "engine/physics/bullet/RestingWorld.h"

// The library's parts of one physics world.
struct PhysicsWorld::Simulation {
    Simulation();

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    PairList pairs;
    btDbvtBroadphase broadphase{&pairs};
    PlanarSolver solver;
    RestingWorld world{&dispatcher, &broadphase, &solver, &configuration};

    ContactList contacts;
    std::vector<ContactEvent> events;
};
