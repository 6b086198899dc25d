#pragma once
#include "engine/physics/RigidBody.h"

// An object of the game and its copy in the simulation.
class PhysicsSimulatorHelper {
public:
    PhysicsSimulatorHelper(Collider& reference, Collider& simulated);

    const Collider* Reference() const { return _referenceCollider; }
    Vec3 SimulatedPosition() const { return _simulatedCollider->Owner().Position(); }
    void Update();   // puts the copy where the object is, as fast as it is
    void Destroy();  // the copy

private:
    Collider* _referenceCollider;  // compared after its end, never used
    Ref<SceneObject> _reference;
    Ref<RigidBody> _referenceRigidBody, _simulatedRigidBody;
    Ref<Collider> _simulatedCollider;
};
