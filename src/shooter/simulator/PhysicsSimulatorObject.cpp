/*
 * Enters a solid object into the first simulator found when it starts, and withdraws it when
 * destroyed. Without a collider or a simulator it takes no part.
 */
#include "shooter/simulator/PhysicsSimulatorObject.h"

#include "engine/scene/World.h"
#include "shooter/simulator/PhysicsSimulator.h"

REGISTER_COMPONENT(PhysicsSimulatorObject);

void PhysicsSimulatorObject::Awake() { _collider = Owner().GetComponent<::Collider>(); }

void PhysicsSimulatorObject::Start() {
    if (_collider) _physicsSimulator = World::FindFirst<PhysicsSimulator>();
    if (_physicsSimulator) _physicsSimulator->SubscribePhysicsObject(*this);
}

void PhysicsSimulatorObject::OnDestroy() {
    if (_physicsSimulator) _physicsSimulator->UnsubscribePhysicsObject(*this);
}
