#pragma once
#include "engine/physics/bullet/Bullet.h"

// The library's simulation with a sleep of our own, since sleep is a rule of the game: whatever touches each other
// falls asleep together once all of it has been quiet for a moment. A kinematic body sleeps when nothing moves it.
class RestingWorld : public btDiscreteDynamicsWorld {
public:
    RestingWorld(btDispatcher* dispatcher, btBroadphaseInterface* broadphase, btConstraintSolver* solver,
                 btCollisionConfiguration* configuration);

    void SetSleepThreshold(float energy) { _sleepThreshold = energy; }
    bool IsAnyoneAwake() const { return _isAnyoneAwake; }

private:
    void createPredictiveContacts(btScalar step) override;
    void updateActivationState(btScalar step) override;
    void UpdateKinematic(btRigidBody& body, float step);
    void UpdateQuiet(btRigidBody& body, float step);

    float _sleepThreshold = 0.05f;
    bool _isAnyoneAwake = false;
    std::vector<float> _quietest;  // by island
};
