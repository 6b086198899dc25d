#pragma once
#include <memory>
#include <vector>

#include "engine/physics/colliders/Collider.h"

class AngularJoint;
class HingeJoint;
class btCollisionObject;
class btRigidBody;

// The bodies and colliders that can meet, and the steps in which they move. All live ones stand in the main world; a
// further one is stepped by whoever makes it.
class PhysicsWorld {
public:
    PhysicsWorld();
    ~PhysicsWorld();
    static PhysicsWorld& Main();
    static void CloseMain();

    // Moves everything, lets the objects follow and tells who touches whom.
    void Step(float seconds);

    // Takes over what others did to the objects since: moves, sizes, layers, ends.
    void FollowObjects();

    // Takes an object with all that is below it over from the world where it stands. It must end before this one does.
    void TakeIn(SceneObject& object);

    std::vector<std::pair<Vec3, Vec3>> Outlines();  // of all shapes, for developers

    // Those that the last step moved.
    const std::vector<RigidBody*>& Moving() const { return _moving; }

private:
    friend class AngularJoint;
    friend class Collider;
    friend class HingeJoint;
    friend class Physics;
    friend class RigidBody;
    struct Simulation;

    void Add(Collider& collider);
    void Remove(Collider& collider);
    void Add(RigidBody& body);
    void Remove(RigidBody& body);
    void ReleaseHinges(const RigidBody& body);

    // --- a collider joins its body, or stands on its own
    void Join(Collider& collider);
    void Leave(Collider& collider);
    void Follow(Collider& collider);
    void FollowWithin(Collider& part);
    void FollowAlone(Collider& collider);
    void TakeMaterial(Collider& collider);

    // --- layers and bounds
    void TakeLayers(btCollisionObject& object);
    void RefreshPairs(Collider& collider);  // after what it meets has changed
    void RefreshBounds(btCollisionObject& object);

    // --- rest
    void Stir() { _restlessSteps = 2; }  // a trigger sees what is new one step later
    void Wake(btRigidBody& body);
    void WakeTouched(const Collider& collider);
    void WakeTouched(const RigidBody& body);

    void Simulate(float seconds);

    std::unique_ptr<Simulation> _simulation;
    std::vector<Collider*> _colliders;
    std::vector<RigidBody*> _bodies, _moving;
    std::vector<Collider*> _movedWalls;  // awake for one step, so that they wake what they run into
    std::vector<AngularJoint*> _angularJoints;
    std::vector<HingeJoint*> _hinges;
    Follower::List _changedBodies, _changedColliders;  // by others, since the last look
    std::uint32_t _seenMaterials = 0;
    int _restlessSteps = 0;
};
