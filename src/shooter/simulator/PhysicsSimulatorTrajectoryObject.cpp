/*
 * Holds the predicted path of a body and enters the body into the simulator for as long as it
 * lives. The simulator empties the path before each prediction and then fills it step by step.
 */
#include "shooter/simulator/PhysicsSimulatorTrajectoryObject.h"

#include "engine/scene/World.h"
#include "shooter/simulator/PhysicsSimulator.h"

REGISTER_COMPONENT(PhysicsSimulatorTrajectoryObject);

void PhysicsSimulatorTrajectoryObject::Awake() {
    _rigidBody = Owner().GetComponent<RigidBody>();
    _collider = Owner().GetComponent<::Collider>();
}

void PhysicsSimulatorTrajectoryObject::Start() {
    if (_collider) _physicsSimulator = World::FindFirst<PhysicsSimulator>();
    if (_physicsSimulator) _physicsSimulator->SubscribeTrajectorySimulator(*this);
}

void PhysicsSimulatorTrajectoryObject::OnDestroy() {
    if (_physicsSimulator) _physicsSimulator->UnsubscribeTrajectorySimulator(*this);
}

void PhysicsSimulatorTrajectoryObject::SimulateTrajectory() {
    // Called on the copy, which must fall and move freely even while the original is held still.
    _rigidBody->SetUsesGravity(true);
    _rigidBody->SetKinematic(false);
    if (_simulateTrajectoryAction.empty()) return;
    // The first component that has a method of this name gets the call, without arguments; if none
    // has it, nothing happens.
    for (Component* component : Owner().Components())
        if (const auto* method = ComponentTypes::FindMethod(*component, _simulateTrajectoryAction))
            return (*method)(*component, {});
}

void PhysicsSimulatorTrajectoryObject::Clear() {
    _simulatedPositions.clear();
    _collision = false;
}
