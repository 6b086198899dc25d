#include "engine/physics/SmoothMotion.h"

#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/DrawnPlaces.h"

namespace {
DrawnPlaces& PlacesOnTheWay() {
    static DrawnPlaces places;
    return places;
}
}  // namespace

SmoothMotion::SmoothMotion() {
    if (_depth++ > 0 || !Physics::IsAutomatic()) return;
    const float share = Clock::ShareOfStep();
    for (const RigidBody* body : PhysicsWorld::Main().Moving())
        if (const auto place = body->PlaceBetweenSteps(share))
            PlacesOnTheWay().Put(body->Owner(), place->position, place->rotation);
}

SmoothMotion::~SmoothMotion() {
    if (--_depth == 0) PlacesOnTheWay().PutBack();
}
