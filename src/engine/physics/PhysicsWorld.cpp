#include "engine/physics/PhysicsWorld.h"

#include "engine/base/TakeOut.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/bullet/Simulation.h"
#include "engine/physics/joints/AngularJoint.h"
#include "engine/physics/joints/HingeJoint.h"

namespace {
std::unique_ptr<PhysicsWorld> mainWorld;

bool IsSame(const Pose& a, const Pose& b) {
    return glm::compMax(glm::abs(a.position - b.position)) < 1e-5f && a.rotation == b.rotation;
}

RigidBody* FindBody(const SceneObject& object) {
    for (const SceneObject* at = &object; at; at = at->Parent())
        if (RigidBody* body = at->GetComponent<RigidBody>(); body && body->IsLive()) return body;
    return nullptr;
}
}  // namespace

PhysicsWorld::PhysicsWorld() : _simulation(std::make_unique<Simulation>()) {}
PhysicsWorld::~PhysicsWorld() = default;

PhysicsWorld& PhysicsWorld::Main() {
    if (!mainWorld) mainWorld = std::make_unique<PhysicsWorld>();
    return *mainWorld;
}
void PhysicsWorld::CloseMain() { mainWorld.reset(); }

// --- who is there

void PhysicsWorld::Add(Collider& collider) {
    collider._world = this;
    _colliders.push_back(&collider);
    collider._follower.Begin(_changedColliders);
    Join(collider);
}

void PhysicsWorld::Remove(Collider& collider) {
    WakeTouched(collider);
    Leave(collider);
    _simulation->contacts.Forget(collider);
    TakeOut(_colliders, &collider);
    collider._follower.End();
    collider._world = nullptr;
}

void PhysicsWorld::Add(RigidBody& body) {
    body._world = this;
    body._placed = {body.Owner().Position(), body.Owner().Rotation()};
    body._seenMoves = body.Owner().Moves();
    _bodies.push_back(&body);
    body._follower.Begin(_changedBodies);
    _simulation->world.addRigidBody(body._rigid.get(), 0, 0);
    body.PutAt(body._placed);
    for (Collider* collider : body.Owner().GetComponentsWithin<Collider>()) {
        if (collider->_world != this) continue;
        Leave(*collider);
        Join(*collider);
    }
}

void PhysicsWorld::Remove(RigidBody& body) {
    WakeTouched(body);
    ReleaseHinges(body);
    _simulation->world.removeRigidBody(body._rigid.get());
    TakeOut(_bodies, &body);
    TakeOut(_moving, &body);
    body._follower.End();
    body._world = nullptr;
    body._rigid->setLinearVelocity({0, 0, 0});
    body._rigid->setAngularVelocity({0, 0, 0});
    for (Collider* collider : std::vector(body._colliders)) {
        Leave(*collider);
        if (collider->Owner().IsActive() && !collider->Owner().IsGone()) Join(*collider);
    }
}

// They take hold again with the next step in which both bodies are there.
void PhysicsWorld::ReleaseHinges(const RigidBody& body) {
    for (HingeJoint* hinge : _hinges)
        if (hinge->Concerns(body)) hinge->Release();
}

void PhysicsWorld::TakeIn(SceneObject& object) {
    const std::vector<Collider*> colliders = object.GetComponentsWithin<Collider>();
    const std::vector<RigidBody*> bodies = object.GetComponentsWithin<RigidBody>();
    for (Collider* collider : colliders)
        if (collider->_world) collider->_world->Remove(*collider);
    for (RigidBody* body : bodies)
        if (body->_world) body->_world->Remove(*body);
    for (RigidBody* body : bodies)
        if (body->IsLive()) Add(*body);
    for (Collider* collider : colliders)
        if (collider->IsLive()) Add(*collider);
}

// --- a collider joins its body, or stands on its own

void PhysicsWorld::Join(Collider& collider) {
    collider.Measure();
    collider._body = FindBody(collider.Owner());
    if (collider._body) collider._body->_colliders.push_back(&collider);
    collider._layer = collider.Owner().Layer();
    collider._place = collider._body && !collider._isTrigger ? collider.PlaceWithin(collider._body->Owner())
                                                             : collider.PlaceInWorld();
    collider._seenMoves = collider.Owner().Moves();
    Stir();
    if (collider._body && !collider._isTrigger) {
        auto& parts = collider._body->_parts;
        parts.push_back(&collider);
        std::ranges::sort(parts, {}, &Collider::Order);
        collider._body->TakeShape();
        TakeMaterial(collider);
        TakeLayers(*collider._body->_rigid);
        return;
    }
    // A wall counts as kinematic so that it wakes what it is moved into; a static one would pass through sleepers.
    auto object = std::make_unique<btCollisionObject>();
    object->setCollisionShape(collider._shape.get());
    object->setCollisionFlags(collider._isTrigger
                                  ? btCollisionObject::CF_STATIC_OBJECT | btCollisionObject::CF_NO_CONTACT_RESPONSE
                                  : btCollisionObject::CF_KINEMATIC_OBJECT);
    object->setWorldTransform(ToBullet(collider._place));
    collider._object = std::move(object);
    TakeMaterial(collider);
    _simulation->world.addCollisionObject(collider._object.get(), 0, 0);
    TakeLayers(*collider._object);
    if (!collider._isTrigger) _movedWalls.push_back(&collider);
}

void PhysicsWorld::Leave(Collider& collider) {
    Stir();
    if (collider._object) {
        TakeOut(_movedWalls, &collider);
        _simulation->world.removeCollisionObject(collider._object.get());
        collider._object.reset();
    } else if (RigidBody* body = collider._body) {
        TakeOut(body->_parts, &collider);
        body->TakeShape();
        if (body->_world) TakeLayers(*body->_rigid);
    }
    if (collider._body) TakeOut(collider._body->_colliders, &collider);
    collider._body = nullptr;
}

void PhysicsWorld::TakeMaterial(Collider& collider) {
    btCollisionObject* object = collider._object.get();
    if (!object && collider._body && collider._body->_parts[0] == &collider) object = collider._body->_rigid.get();
    if (!object) return;
    static const PhysicsMaterial standard;
    const PhysicsMaterial& material = collider.Material() ? *collider.Material() : standard;
    object->setFriction(material.Friction());
    object->setRestitution(material.Bounciness());
}

// --- layers and bounds

void PhysicsWorld::TakeLayers(btCollisionObject& object) {
    int own = 0, others = 0;
    const auto take = [&](const Collider* collider) {
        if (!collider) return;
        own |= 1 << collider->_layer;
        others |= int(Physics::Layers().Meets(collider->_layer));
    };
    const btCollisionShape& shape = *object.getCollisionShape();
    const int parts = shape.isCompound() ? static_cast<const btCompoundShape&>(shape).getNumChildShapes() : 1;
    for (int part = 0; part < parts; ++part) take(ColliderOf(object, part));
    btBroadphaseProxy& proxy = *object.getBroadphaseHandle();
    proxy.m_collisionFilterGroup = own;
    proxy.m_collisionFilterMask = others;
    _simulation->world.refreshBroadphaseProxy(&object);
    RefreshBounds(object);
}

void PhysicsWorld::RefreshPairs(Collider& collider) {
    WakeTouched(collider);
    TakeLayers(collider._object ? *collider._object : *collider._body->_rigid);
    Stir();
}

void PhysicsWorld::RefreshBounds(btCollisionObject& object) { _simulation->world.updateSingleAabb(&object); }

// --- what others did to the objects

void PhysicsWorld::FollowObjects() {
    if (_seenMaterials != PhysicsMaterial::Changes()) {
        for (Collider* collider : _colliders) TakeMaterial(*collider);
        _seenMaterials = PhysicsMaterial::Changes();
    }
    if (_changedBodies.empty() && _changedColliders.empty()) return;
    Follower::Sort(_changedBodies);
    Follower::Sort(_changedColliders);
    for (std::size_t i = _changedColliders.size(); i-- > 0;)
        if (Component& collider = _changedColliders[i]->Followed(); collider.Owner().IsGone())
            Remove(static_cast<Collider&>(collider));
    for (std::size_t i = _changedBodies.size(); i-- > 0;)
        if (Component& body = _changedBodies[i]->Followed(); body.Owner().IsGone())
            Remove(static_cast<RigidBody&>(body));
    Follower::SettleAll(_changedBodies, [](Component& body) { static_cast<RigidBody&>(body).Follow(); });
    Follower::SettleAll(_changedColliders, [this](Component& collider) { Follow(static_cast<Collider&>(collider)); });
}

void PhysicsWorld::Follow(Collider& collider) {
    const SceneObject& object = collider.Owner();
    if (object.Layer() != collider._layer) {
        collider._layer = object.Layer();
        RefreshPairs(collider);
    }
    if (object.Moves() == collider._seenMoves) return;
    const bool isStillWithin = collider._body && object.IsWithin(collider._body->Owner());
    if (!isStillWithin && FindBody(object) != collider._body) {
        WakeTouched(collider);
        Leave(collider);
        Join(collider);
    }
    collider._object ? FollowAlone(collider) : FollowWithin(collider);
    collider._seenMoves = object.Moves();
}

void PhysicsWorld::FollowWithin(Collider& part) {
    RigidBody& body = *part._body;
    const bool hasGrown = part.Measure();
    const Pose place = part.PlaceWithin(body.Owner());
    const bool hasMoved = !IsSame(place, part._place);
    if (!hasGrown && !hasMoved) return;
    WakeTouched(part);
    part._place = place;
    if (hasMoved || body._parts.size() > 1) {
        body.TakeShape();
        TakeLayers(*body._rigid);
    } else {
        body.TakeSize();
        RefreshBounds(*body._rigid);
    }
}

void PhysicsWorld::FollowAlone(Collider& collider) {
    const bool hasGrown = collider.Measure();
    const Pose place = collider.PlaceInWorld();
    if (!hasGrown && IsSame(place, collider._place)) return;
    collider._place = place;
    collider._object->setWorldTransform(ToBullet(place));
    RefreshBounds(*collider._object);
    Stir();
    if (collider._isTrigger) return;
    WakeTouched(collider);
    collider._object->forceActivationState(ACTIVE_TAG);
    _movedWalls.push_back(&collider);
}

// --- rest

void PhysicsWorld::Wake(btRigidBody& body) {
    body.forceActivationState(ACTIVE_TAG);
    body.setDeactivationTime(0);
    Stir();
}

void PhysicsWorld::WakeTouched(const Collider& collider) {
    if (collider._isTrigger) return;
    _simulation->contacts.EachTouching(collider, [&](const Collider& other) {
        if (other._body && !other._isTrigger) other._body->WakeUp();
    });
}

void PhysicsWorld::WakeTouched(const RigidBody& body) {
    for (const Collider* part : body._parts) WakeTouched(*part);
}

// --- a step

void PhysicsWorld::Step(float seconds) {
    FollowObjects();
    Simulation& simulation = *_simulation;
    simulation.events.clear();
    _moving.clear();
    for (const RigidBody* body : _bodies)
        if (body->_goalPosition || body->_goalRotation) Stir();
    if (_restlessSteps > 0)
        Simulate(seconds);
    else
        simulation.contacts.Repeat(simulation.events);
    for (std::size_t i = 0; i < simulation.events.size(); ++i) Physics::Tell(simulation.events[i]);
}

void PhysicsWorld::Simulate(float seconds) {
    --_restlessSteps;
    for (HingeJoint* hinge : _hinges) hinge->Hold();
    for (RigidBody* body : _bodies) body->BeforeStep(seconds);
    _simulation->world.SetSleepThreshold(Physics::SleepThreshold());
    _simulation->world.getSolverInfo().m_numIterations = Physics::SolverIterations();
    _simulation->world.stepSimulation(seconds, 0);
    for (const Collider* wall : _movedWalls) wall->_object->forceActivationState(ISLAND_SLEEPING);
    _movedWalls.clear();

    for (AngularJoint* joint : _angularJoints) joint->Hold();
    WayIn way;
    for (RigidBody* body : _bodies)
        if (body->PlaceObject(way)) _moving.push_back(body);
    FollowObjects();  // triggers go along with their bodies
    _simulation->contacts.Update(_simulation->dispatcher, _simulation->events);
    if (_simulation->world.IsAnyoneAwake()) Stir();
}
