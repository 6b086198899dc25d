#pragma once
#include <BulletCollision/CollisionDispatch/btActivatingCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>

#include "engine/physics/bullet/Bullet.h"

// How a ball touches another ball or a box: in one point that lasts as long as they are close. The library's own
// contact is made anew whenever a ball rolls or lifts by a hair, and a pile of them never comes to rest.
class BallContact : public btActivatingCollisionAlgorithm {
public:
    static constexpr float kSlowestBounce = 1;  // units per second, just above what gravity adds in a step
    static void Register(btCollisionDispatcher& dispatcher);

    using Side = btCollisionObjectWrapper;
    BallContact(const btCollisionAlgorithmConstructionInfo& info, const Side* a, const Side* b);
    ~BallContact() override { m_dispatcher->releaseManifold(_held); }

    void processCollision(const Side* a, const Side* b, const btDispatcherInfo&, btManifoldResult* result) override;
    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&,
                                   btManifoldResult*) override {
        return 1;
    }
    void getAllContactManifolds(btManifoldArray& all) override { all.push_back(_held); }

private:
    btPersistentManifold* _held;
};
