/*
 * Changes a material's values and raises the counter shared by all materials.
 */
#include "engine/physics/PhysicsMaterial.h"

#include "engine/assets/Assets.h"

REGISTER_ASSET(PhysicsMaterial);

void PhysicsMaterial::SetFriction(float friction) {
    _friction = friction;
    ++_changes;
}

void PhysicsMaterial::SetBounciness(float bounciness) {
    _bounciness = bounciness;
    ++_changes;
}
