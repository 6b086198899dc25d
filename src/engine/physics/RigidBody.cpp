#include "engine/physics/RigidBody.h"

#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsWorld.h"
#include "engine/physics/bullet/Bullet.h"

REGISTER_COMPONENT(RigidBody);

namespace {
constexpr float kLeastMass = 1e-3f;
constexpr float kRollingResistance = 5;  // radians per second that a ball loses each second while it touches something

// Stands in for the shape of a body whose colliders are all off.
btCollisionShape& NoShape() {
    static btSphereShape shape(0.5f);
    return shape;
}

Vec3 Allowed(int freezes, int x, int y, int z) { return {!(freezes & x), !(freezes & y), !(freezes & z)}; }
Vec3 AllowedMoves(int freezes) { return Allowed(freezes, Freeze::PositionX, Freeze::PositionY, Freeze::PositionZ); }
Vec3 AllowedTurns(int freezes) { return Allowed(freezes, Freeze::RotationX, Freeze::RotationY, Freeze::RotationZ); }
}  // namespace

RigidBody::RigidBody()
    : _rigid(
          std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(1, nullptr, &NoShape(), {1, 1, 1}))) {
    _rigid->setUserPointer(this);
    _rigid->setFlags(BT_DISABLE_WORLD_GRAVITY);  // each has its own
}

RigidBody::~RigidBody() {
    if (_world) _world->Remove(*this);
}

void RigidBody::Awake() {
    SetMass(_mass);
    ApplyFreezes();
}

void RigidBody::OnEnable() {
    if (!_world) PhysicsWorld::Main().Add(*this);
}

void RigidBody::OnDisable() {
    if (_world) _world->Remove(*this);
}

// --- its form

void RigidBody::TakeShape() {
    btCollisionShape* shape = &NoShape();
    if (_world) _world->ReleaseHinges(*this);  // they hold the center of mass, which may lie elsewhere now
    if (_parts.size() == 1) {
        _frame = _parts[0]->_place;
        shape = _parts[0]->_shape.get();
    } else if (!_parts.empty()) {
        _frame = {};
        for (const Collider* part : _parts) _frame.position += part->_place.position / float(_parts.size());
        auto compound = std::make_unique<btCompoundShape>();
        for (const Collider* part : _parts)
            compound->addChildShape(ToBullet({part->_place.position - _frame.position, part->_place.rotation}),
                                    part->_shape.get());
        _rigid->setCollisionShape(compound.get());
        _compound = std::move(compound);
        shape = _compound.get();
    }
    _rigid->setCollisionShape(shape);
    if (_parts.size() < 2) _compound.reset();
    TakeSize();
    PutAt(_placed);
}

void RigidBody::TakeSize() {
    ApplyMass();
    ApplyDetection();
    WakeUp();
}

void RigidBody::ApplyMass() {
    btVector3 inertia(0, 0, 0);
    if (!_isKinematic) _rigid->getCollisionShape()->calculateLocalInertia(_mass, inertia);
    _rigid->setMassProps(_isKinematic ? 0 : _mass, inertia * _inertiaScale);
    const int flags =
        _rigid->getCollisionFlags() & ~(btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_KINEMATIC_OBJECT);
    _rigid->setCollisionFlags(flags | (_isKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0));
    _rigid->updateInertiaTensor();
    _rigid->setGravity(_rigid->getGravity());
}

void RigidBody::ApplyFreezes() {
    const Vec3 turns = _freezes & Freeze::PositionZ ? Vec3(0, 0, 1) : Vec3(1);
    _rigid->setLinearFactor(ToBullet(AllowedMoves(_freezes)));
    _rigid->setAngularFactor(ToBullet(turns * AllowedTurns(_freezes)));
}

// A quarter of its thickness in one step is fast enough to need a look ahead.
void RigidBody::ApplyDetection() {
    float thickness = 0;
    if (_parts.size() == 1 && _detection != CollisionDetection::Discrete) {
        btVector3 least, most;
        _parts[0]->_shape->getAabb(btTransform::getIdentity(), least, most);
        thickness = (most - least)[(most - least).minAxis()];
    }
    _rigid->setCcdMotionThreshold(0.25f * thickness);
    _rigid->setCcdSweptSphereRadius(0.4f * thickness);
}

void RigidBody::SetMass(float mass) {
    _mass = std::max(mass, kLeastMass);
    ApplyMass();
    WakeUp();
}

// While it lies still only a change that can move it wakes it.
void RigidBody::SetLift(const Vec3& lift) {
    constexpr float kNoticed = 0.5f;
    if (IsSleeping() && glm::distance(lift, _lift) < kNoticed) return;
    if (IsSleeping()) WakeUp();
    _lift = lift;
}

void RigidBody::SetInertiaScale(float scale) {
    _inertiaScale = scale;
    ApplyMass();
}

void RigidBody::SetUsesGravity(bool usesGravity) {
    if (_usesGravity == usesGravity) return;
    _usesGravity = usesGravity;
    WakeUp();
}

void RigidBody::SetKinematic(bool isKinematic) {
    if (_isKinematic == isKinematic) return;
    _isKinematic = isKinematic;
    ApplyMass();
    _rigid->setLinearVelocity({0, 0, 0});
    _rigid->setAngularVelocity({0, 0, 0});
    _rigid->clearForces();
    if (_world) _world->Wake(*_rigid);
}

void RigidBody::SetFreezes(int flags) {
    if (_freezes == flags) return;
    _freezes = Freeze::Flags(flags);
    ApplyFreezes();
    if (_isKinematic) return;
    SetVelocity(Velocity());
    SetAngularVelocity(AngularVelocity());
}

void RigidBody::SetDetection(CollisionDetection detection) {
    _detection = detection;
    ApplyDetection();
}

// --- motion

Vec3 RigidBody::Velocity() const { return FromBullet(_rigid->getLinearVelocity()); }
Vec3 RigidBody::AngularVelocity() const { return FromBullet(_rigid->getAngularVelocity()); }
Vec3 RigidBody::CenterOfMass() const { return Owner().Position() + Owner().Rotation() * _frame.position; }

void RigidBody::SetVelocity(const Vec3& velocity) {
    if (_isKinematic) return;
    _rigid->setLinearVelocity(ToBullet(velocity * AllowedMoves(_freezes)));
    WakeUp();
}

void RigidBody::SetAngularVelocity(const Vec3& velocity) {
    if (_isKinematic) return;
    _rigid->setAngularVelocity(ToBullet(velocity * AllowedTurns(_freezes)));
    WakeUp();
}

Vec3 RigidBody::SpeedGained(const Vec3& force, ForceMode mode) const {
    switch (mode) {
        case ForceMode::Force: return force * (Clock::kPhysicsStep / _mass);
        case ForceMode::Impulse: return force / _mass;
        case ForceMode::VelocityChange: return force;
        case ForceMode::Acceleration: return force * Clock::kPhysicsStep;
    }
    return Vec3(0);
}

void RigidBody::AddForce(const Vec3& force, ForceMode mode) { SetVelocity(Velocity() + SpeedGained(force, mode)); }

void RigidBody::AddForceAt(const Vec3& force, const Vec3& point, ForceMode mode) {
    AddForce(force, mode);
    AddTorque(glm::cross(point - CenterOfMass(), force), mode);
}

void RigidBody::AddTorque(const Vec3& torque, ForceMode mode) {
    const bool massResists = mode == ForceMode::Force || mode == ForceMode::Impulse;
    const Vec3 perMass = SpeedGained(torque, mode);
    const btVector3 gained = ToBullet(massResists ? perMass * _mass : perMass);
    SetAngularVelocity(AngularVelocity() +
                       FromBullet(massResists ? _rigid->getInvInertiaTensorWorld() * gained : gained));
}

void RigidBody::AddExplosionForce(float force, const Vec3& center, float radius, float upwardsModifier,
                                  ForceMode mode) {
    float distance = glm::distance(center, CenterOfMass());
    for (Collider* part : _parts) distance = std::min(distance, glm::distance(center, part->ClosestPoint(center)));
    const float share = radius > 0 ? 1 - distance / radius : 1;
    if (share <= 0) return;
    const Vec3 away = CenterOfMass() - (center - Vec3(0, upwardsModifier, 0));
    const float far = glm::length(away);
    AddForce((far > 1e-5f ? away / far : Vec3(0, 1, 0)) * (force * share), mode);
}

bool RigidBody::IsTied() const { return _world && _rigid->getNumConstraintRefs() > 0; }

void RigidBody::PassThrough(const RigidBody& other, bool passes) {
    _rigid->setIgnoreCollisionCheck(other._rigid.get(), passes);
}

// --- rest

bool RigidBody::IsSleeping() const { return !_world || _rigid->getActivationState() == ISLAND_SLEEPING; }

void RigidBody::WakeUp() {
    if (_world && !_isKinematic) _world->Wake(*_rigid);
}

void RigidBody::Sleep() {
    _rigid->setLinearVelocity({0, 0, 0});
    _rigid->setAngularVelocity({0, 0, 0});
    _rigid->forceActivationState(ISLAND_SLEEPING);
}

// --- for its world

void RigidBody::Follow() {
    if (Owner().Moves() == _seenMoves) return;
    const Pose place{Owner().Position(), Owner().Rotation()};
    _seenMoves = Owner().Moves();
    if (place.position == _placed.position && place.rotation == _placed.rotation) return;
    _placed = place;
    _world->WakeTouched(*this);
    PutAt(place);
}

void RigidBody::PutAt(const Pose& place) {
    const btTransform transform = ToBullet(place) * ToBullet(_frame);
    _rigid->setWorldTransform(transform);
    _rigid->setInterpolationWorldTransform(transform);
    _rigid->updateInertiaTensor();
    if (!_world) return;
    _world->Wake(*_rigid);
    _world->RefreshBounds(*_rigid);
}

bool RigidBody::MoveToGoal() {
    if (!_goalPosition && !_goalRotation) return false;
    const Pose goal{_goalPosition.value_or(_placed.position), _goalRotation.value_or(_placed.rotation)};
    _goalPosition.reset();
    _goalRotation.reset();
    _world->WakeTouched(*this);
    const btTransform from = _rigid->getWorldTransform();
    PutAt(goal);
    if (_isKinematic) _rigid->setInterpolationWorldTransform(from);  // the way between is its speed
    return true;
}

void RigidBody::BeforeStep(float step) {
    const bool hadGoal = MoveToGoal();
    _movesObject = _isKinematic ? hadGoal : _rigid->isActive();
    if (_isKinematic || !_movesObject) {
        _velocityBefore = _spinBefore = Vec3(0);
        return;
    }
    const float kept = std::max(0.f, 1 - _drag * step);
    btVector3 spin = _rigid->getAngularVelocity() * std::max(0.f, 1 - _angularDrag * step);
    if (_isTouching && _rigid->getCollisionShape()->getShapeType() == SPHERE_SHAPE_PROXYTYPE) {
        const float fast = spin.length(), slower = fast - kRollingResistance * step;
        spin *= slower > 0 ? slower / fast : 0;
    }
    _isTouching = false;
    _rigid->setAngularVelocity(spin);
    _rigid->setLinearVelocity(_rigid->getLinearVelocity() * kept);
    // Drag holds back what gravity adds in this step as well, or a very high one would still let it sink.
    const btVector3 gravity = ToBullet(((_usesGravity ? Physics::Gravity() : Vec3(0)) + _lift) * kept);
    if (gravity != _rigid->getGravity()) _rigid->setGravity(gravity);
    _velocityBefore = Velocity();
    _spinBefore = AngularVelocity();
}

void WayIn::LeadTo(const SceneObject* object) {
    if (object == parent && (!object || object->Moves() == moves)) return;
    *this = {object};
    if (!object) return;
    place = object->WorldToLocal();
    turn = glm::conjugate(object->Rotation());
    moves = object->Moves();
}

// A sleeping body places it again when the object above was moved; a kinematic one goes along instead.
bool RigidBody::PlaceObject(WayIn& way) {
    const bool mayMove = _movesObject || (!_isKinematic && (_rigid->isActive() || Owner().Moves() != _seenMoves));
    if (!mayMove) return false;
    _wayFrom = {Owner().LocalPosition(), Owner().LocalRotation()};
    const btTransform& transform = _rigid->getWorldTransform();
    const Quat rotation = FromBullet(transform.getRotation()) * glm::conjugate(_frame.rotation);
    way.LeadTo(Owner().Parent());
    Owner().SetLocalPosition(TransformPoint(way.place, FromBullet(transform.getOrigin()) - rotation * _frame.position));
    Owner().SetLocalRotation(way.turn * rotation);
    _placed = {Owner().Position(), Owner().Rotation()};
    _seenMoves = Owner().Moves();
    _follower.Settle();
    for (Collider* part : _parts) {
        part->Owner().LocalToWorld();
        part->_seenMoves = part->Owner().Moves();
        part->_follower.Settle();
    }
    _wayTo = {Owner().LocalPosition(), Owner().LocalRotation()};
    return _wayTo.position != _wayFrom.position || _wayTo.rotation != _wayFrom.rotation;
}

std::optional<Pose> RigidBody::PlaceBetweenSteps(float share) const {
    if (Owner().LocalPosition() != _wayTo.position) return std::nullopt;
    const Quat& rotation = Owner().LocalRotation();
    return Pose{Lerp(_wayFrom.position, _wayTo.position, share),
                rotation == _wayTo.rotation ? Slerp(_wayFrom.rotation, rotation, share) : rotation};
}

Vec3 RigidBody::VelocityBefore(const Vec3& point) const {
    if (_isKinematic) {
        const btVector3 arm = ToBullet(point) - _rigid->getWorldTransform().getOrigin();
        return FromBullet(_rigid->getVelocityInLocalPoint(arm));
    }
    return _velocityBefore + glm::cross(_spinBefore, point - FromBullet(_rigid->getWorldTransform().getOrigin()));
}
