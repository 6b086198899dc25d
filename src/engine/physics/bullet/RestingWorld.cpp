#include "engine/physics/bullet/RestingWorld.h"

#include <BulletCollision/CollisionDispatch/btSimulationIslandManager.h>

namespace {
constexpr float kQuietTime = 0.2f;

// The library joins bodies whose boxes overlap, so a ball falling past would wake a pile that it never touches. This
// joins what touches.
struct TouchIslands : btSimulationIslandManager {
    void updateActivationState(btCollisionWorld* world, btDispatcher* dispatcher) override {
        int count = 0;
        for (int i = 0; i < world->getNumCollisionObjects(); ++i) {
            btCollisionObject* object = world->getCollisionObjectArray()[i];
            if (!object->isStaticOrKinematicObject()) object->setIslandTag(count++);
            object->setCompanionId(-1);
            object->setHitFraction(1);
        }
        initUnionFind(count);
        for (int i = 0; i < dispatcher->getNumManifolds(); ++i) {
            const btPersistentManifold* manifold = dispatcher->getManifoldByIndexInternal(i);
            const btCollisionObject *a = manifold->getBody0(), *b = manifold->getBody1();
            if (manifold->getNumContacts() && a->mergesSimulationIslands() && b->mergesSimulationIslands())
                getUnionFind().unite(a->getIslandTag(), b->getIslandTag());
        }
    }
};
}  // namespace

RestingWorld::RestingWorld(btDispatcher* dispatcher, btBroadphaseInterface* broadphase, btConstraintSolver* solver,
                           btCollisionConfiguration* configuration)
    : btDiscreteDynamicsWorld(dispatcher, broadphase, solver, configuration) {
    m_islandManager->~btSimulationIslandManager();
    btAlignedFree(m_islandManager);
    m_islandManager = new (btAlignedAlloc(sizeof(TouchIslands), 16)) TouchIslands;
}

void RestingWorld::removeRigidBody(btRigidBody* body) {
    _places.erase(body);
    btDiscreteDynamicsWorld::removeRigidBody(body);
}

// The library slows a fast body down so that it just reaches what lies ahead, which costs it its bounce. Here it is put
// there at once and meets it at full speed.
void RestingWorld::createPredictiveContacts(btScalar step) {
    btDiscreteDynamicsWorld::createPredictiveContacts(step);
    for (int i = 0; i < m_predictiveManifolds.size(); ++i) {
        const btManifoldPoint& ahead = m_predictiveManifolds[i]->getContactPoint(0);
        btRigidBody& body = *const_cast<btRigidBody*>(btRigidBody::upcast(m_predictiveManifolds[i]->getBody0()));
        const float approach = -body.getLinearVelocity().dot(ahead.m_normalWorldOnB);
        const float thinner = 0.25f * body.getCcdSweptSphereRadius();  // than the body is what was sent ahead
        if (approach <= 0 || ahead.getDistance() <= thinner) continue;
        body.translate(body.getLinearVelocity() * std::min(step, (ahead.getDistance() - thinner) / approach));
    }
    releasePredictiveContacts();
}

// The library sets a body's deactivation time back to 0 when something awake touches it, so that is where the time for
// which it was quiet is kept.
void RestingWorld::updateActivationState(btScalar step) {
    _quietest.assign(getNumCollisionObjects(), 1e9f);
    _isAnyoneAwake = false;
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        btRigidBody& body = *m_nonStaticRigidBodies[i];
        if (body.getActivationState() == ISLAND_SLEEPING) continue;
        body.isKinematicObject() ? UpdateKinematic(body, step) : UpdateQuiet(body, step);
    }
    for (int i = 0; i < m_nonStaticRigidBodies.size(); ++i) {
        btRigidBody& body = *m_nonStaticRigidBodies[i];
        if (!body.isActive()) continue;
        if (body.isKinematicObject() || _quietest[body.getIslandTag()] < kQuietTime) {
            _isAnyoneAwake = true;
            continue;
        }
        body.setLinearVelocity({0, 0, 0});
        body.setAngularVelocity({0, 0, 0});
        body.forceActivationState(ISLAND_SLEEPING);
        body.setDeactivationTime(0);
    }
}

void RestingWorld::UpdateKinematic(btRigidBody& body, float step) {
    const bool hasMoved =
        body.getDeactivationTime() == 0 || !body.getLinearVelocity().isZero() || !body.getAngularVelocity().isZero();
    body.setDeactivationTime(step);
    if (!hasMoved) body.forceActivationState(ISLAND_SLEEPING);
}

// One that is wedged between others is pushed to and fro for ever, but stays where it is.
bool RestingWorld::IsTrembling(const btRigidBody& body, float step) {
    constexpr float kNear = 0.05f, kLong = 1;
    Place& place = _places[&body];
    const btVector3& now = body.getWorldTransform().getOrigin();
    if (now.distance2(place.position) > kNear * kNear) place = {now, 0};
    place.seconds += step;
    return place.seconds >= kLong;
}

void RestingWorld::UpdateQuiet(btRigidBody& body, float step) {
    if (body.getActivationState() == WANTS_DEACTIVATION) {  // woken by a neighbour
        body.forceActivationState(ACTIVE_TAG);
        body.setDeactivationTime(0);
    }
    const btVector3 spin = body.getAngularVelocity() * body.getWorldTransform().getBasis();
    const float turning = (spin * spin).dot(body.getLocalInertia()) * body.getInvMass();
    const float energy = (body.getLinearVelocity().length2() + turning) / 2;
    const bool isQuiet = energy < _sleepThreshold || IsTrembling(body, step);
    body.setDeactivationTime(isQuiet ? body.getDeactivationTime() + step : 0);
    float& quietest = _quietest[body.getIslandTag()];
    quietest = std::min(quietest, float(body.getDeactivationTime()));
}
