#pragma once
#include <unordered_map>

#include "engine/physics/bullet/Bullet.h"

// The library's simulation with a sleep of our own, since sleep is a rule of the game: whatever touches each other
// falls asleep together once all of it has been quiet for a moment. A kinematic body sleeps when nothing moves it.
class RestingWorld : public btDiscreteDynamicsWorld {
public:
    RestingWorld(btDispatcher* dispatcher, btBroadphaseInterface* broadphase, btConstraintSolver* solver,
                 btCollisionConfiguration* configuration);

    void SetSleepThreshold(float energy) { _sleepThreshold = energy; }
    bool IsAnyoneAwake() const { return _isAnyoneAwake; }
    void removeRigidBody(btRigidBody* body) override;

private:
    void createPredictiveContacts(btScalar step) override;
    void updateActivationState(btScalar step) override;
    void UpdateKinematic(btRigidBody& body, float step);
    void UpdateQuiet(btRigidBody& body, float step);
    bool IsTrembling(const btRigidBody& body, float step);

    struct Place {
        btVector3 position{0, 0, 0};
        float seconds = 0;
    };
    std::unordered_map<const btRigidBody*, Place> _places;  // where each has stayed, and for how long

    float _sleepThreshold = 0.05f;
    bool _isAnyoneAwake = false;
    std::vector<float> _quietest;  // by island
};
