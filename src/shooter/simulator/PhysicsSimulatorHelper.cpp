/*
 * Ties an object to its copy: each update gives the copy the object's place and, if both have a
 * rigid body, its velocities, so that a prediction starts from the present state.
 */
#include "shooter/simulator/PhysicsSimulatorHelper.h"

PhysicsSimulatorHelper::PhysicsSimulatorHelper(Collider& reference, Collider& simulated)
    : _referenceCollider(&reference),
      _reference(reference.Owner()),
      _referenceRigidBody(reference.Owner().GetComponent<RigidBody>()),
      _simulatedRigidBody(simulated.Owner().GetComponent<RigidBody>()),
      _simulatedCollider(simulated) {}

void PhysicsSimulatorHelper::Update() {
    // Either side may have been destroyed since they were paired.
    if (!_reference || !_simulatedCollider) return;
    _simulatedCollider->Owner().SetPlace(_reference->Position(), _reference->Rotation());
    if (!_simulatedRigidBody || !_referenceRigidBody) return;
    _simulatedRigidBody->SetVelocity(_referenceRigidBody->Velocity());
    _simulatedRigidBody->SetAngularVelocity(_referenceRigidBody->AngularVelocity());
}

void PhysicsSimulatorHelper::Destroy() {
    if (_simulatedCollider) _simulatedCollider->Owner().DestroyNow();
}
