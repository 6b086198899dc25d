#include "engine/physics/joints/HingeJoint.h"

#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/bullet/Simulation.h"

REGISTER_COMPONENT(HingeJoint);

namespace {
constexpr int kIterations = 100;  // a chain with a heavy ball keeps together
}

HingeJoint::HingeJoint() = default;
HingeJoint::~HingeJoint() { OnDisable(); }

void HingeJoint::OnEnable() {
    _world = &PhysicsWorld::Main();
    _world->_hinges.push_back(this);
    Connect(_connectedBody.Get());
}

void HingeJoint::OnDisable() {
    if (!_world) return;
    Release();
    std::erase(_world->_hinges, this);
    _world = nullptr;
}

void HingeJoint::Connect(RigidBody* other) {
    Release();
    _connectedBody = other;
    _isTiedToWorld = !other;
    _otherAnchor.reset();
    if (_world) _world->Stir();
}

void HingeJoint::SetAnchor(const Vec3& anchor) {
    _anchor = anchor;
    Connect(_connectedBody.Get());
}

void HingeJoint::Hold() {
    if (_constraint) return;
    RigidBody *body = Owner().GetComponent<RigidBody>(), *other = _connectedBody.Get();
    if (!body || !body->_world || (other ? !other->_world : !_isTiedToWorld)) return;
    if (!_otherAnchor) {
        const Vec3 point = TransformPoint(Owner().LocalToWorld(), _anchor);
        _otherAnchor = other ? glm::conjugate(other->_placed.rotation) * (point - other->_placed.position) : point;
    }
    const btVector3 pivot = ToBullet(body->_frame).invXform(ToBullet(_anchor * Owner().WorldScale()));
    if (other) {
        const btVector3 otherPivot = ToBullet(other->_frame).invXform(ToBullet(*_otherAnchor));
        _constraint = std::make_unique<btPoint2PointConstraint>(*body->_rigid, *other->_rigid, pivot, otherPivot);
    } else {
        _constraint = std::make_unique<btPoint2PointConstraint>(*body->_rigid, pivot);
        _constraint->setPivotB(ToBullet(*_otherAnchor));
    }
    _constraint->setOverrideNumSolverIterations(kIterations);
    _world->_simulation->world.addConstraint(_constraint.get(), true);
    _body = body;
    _connected = other;
    _world->TakeLayers(*body->_rigid);  // drops contacts that the two had
    body->WakeUp();
    if (other) other->WakeUp();
}

void HingeJoint::Release() {
    if (!_constraint) return;
    _world->_simulation->world.removeConstraint(_constraint.get());
    _constraint.reset();
    _body->WakeUp();
    if (_connected) _connected->WakeUp();
    _body = _connected = nullptr;
}
