#include "engine/physics/joints/AngularJoint.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(AngularJoint);

AngularJoint::~AngularJoint() { OnDisable(); }

void AngularJoint::OnEnable() {
    _world = &PhysicsWorld::Main();
    _world->_angularJoints.push_back(this);
    Connect(_connectedBody.Get());
}

void AngularJoint::OnDisable() {
    if (!_world) return;
    std::erase(_world->_angularJoints, this);
    _world = nullptr;
}

void AngularJoint::SetLimits(const AngularLimit& x, const AngularLimit& y, const AngularLimit& z) {
    _x = x;
    _y = y;
    _z = z;
}

void AngularJoint::Connect(RigidBody* other) {
    _connectedBody = other;
    _start = other ? glm::conjugate(other->Owner().Rotation()) * Owner().Rotation() : Owner().Rotation();
}

void AngularJoint::Hold() {
    const AngularLimit& limit = std::abs(_axis.z) > 0.7f ? _x : _z;
    RigidBody* body = limit.motion == AngularLimit::Free ? nullptr : Owner().GetComponent<RigidBody>();
    if (!body || body->IsKinematic() || body->IsSleeping()) return;

    const RigidBody* other = _connectedBody.Get();
    btTransform transform = body->_rigid->getWorldTransform();
    const Quat rotation = FromBullet(transform.getRotation()) * glm::conjugate(body->_frame.rotation);
    const Quat start = other ? FromBullet(other->_rigid->getWorldTransform().getRotation()) *
                                   glm::conjugate(other->_frame.rotation) * _start
                             : _start;
    const Quat turned = rotation * glm::conjugate(start);
    const float angle = std::remainder(2 * std::atan2(turned.z, turned.w), 2 * kPi);

    const bool isLocked = limit.motion == AngularLimit::Locked;
    const auto [low, high] =
        std::minmax({isLocked ? 0 : glm::radians(limit.low), isLocked ? 0 : glm::radians(limit.high)});  // by value
    const float held = std::clamp(angle, low, high);
    if (held == angle) return;

    transform.setRotation(btQuaternion({0, 0, 1}, held - angle) * transform.getRotation());
    body->_rigid->setWorldTransform(transform);
    btVector3 spin = body->_rigid->getAngularVelocity();
    const float pace = other ? other->AngularVelocity().z : 0, outwards = spin.z() - pace;
    if (outwards * (angle - held) > 0) spin.setZ(pace - outwards * (isLocked ? 0 : limit.bounciness));
    body->_rigid->setAngularVelocity(spin);
}
