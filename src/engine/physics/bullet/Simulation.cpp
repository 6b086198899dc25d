#include "engine/physics/bullet/Simulation.h"

#include <BulletCollision/CollisionDispatch/btCompoundCollisionAlgorithm.h>

#include "engine/physics/Physics.h"
#include "engine/physics/bullet/BallContact.h"

namespace {
bool LayersMeet(const btBroadphaseProxy& a, const btBroadphaseProxy& b) {
    return a.m_collisionFilterGroup & b.m_collisionFilterMask && b.m_collisionFilterGroup & a.m_collisionFilterMask;
}

// Which objects are compared at all. Parts of one body never meet, nor do two that have no body.
struct Filter : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override {
        if (!LayersMeet(*a, *b)) return false;
        const auto &objectA = *static_cast<btCollisionObject*>(a->m_clientObject),
                   &objectB = *static_cast<btCollisionObject*>(b->m_clientObject);
        const Collider *colliderA = ColliderOf(objectA), *colliderB = ColliderOf(objectB);
        if (!colliderA || !colliderB || colliderA->Body() == colliderB->Body()) return false;
        const bool haveParts = objectA.getCollisionShape()->isCompound() || objectB.getCollisionShape()->isCompound();
        return haveParts || Physics::Meet(*colliderA, *colliderB);
    }
};

bool PartsMeet(const btCollisionShape* a, const btCollisionShape* b) {
    const auto *colliderA = static_cast<Collider*>(a->getUserPointer()),
               *colliderB = static_cast<Collider*>(b->getUserPointer());
    return !colliderA || !colliderB || Physics::Meet(*colliderA, *colliderB);
}
}  // namespace

PhysicsWorld::Simulation::Simulation() {
    static Filter filter;
    BallContact::Register(dispatcher);
    pairs.setOverlapFilterCallback(&filter);
    gCompoundChildShapePairCallback = PartsMeet;
    gCalculateCombinedFrictionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return (a->getFriction() + b->getFriction()) / 2;
    };
    gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
        return (a->getRestitution() + b->getRestitution()) / 2;
    };

    world.getDispatchInfo().m_deterministicOverlappingPairs = true;
    world.setForceUpdateAllAabbs(false);  // what sleeps stays where it is
    btContactSolverInfo& info = world.getSolverInfo();
    info.m_erp2 = 0.4f;  // less overlap than the default leaves
    info.m_restitutionVelocityThreshold = BallContact::kSlowestBounce;
}
