#pragma once
#include "engine/physics/RigidBody.h"

class PhysicsSimulator;

// A body whose way is foretold.
class PhysicsSimulatorTrajectoryObject : public Component {
public:
    ::Collider* Collider() const { return _collider; }
    const std::vector<Vec3>& SimulatedPositions() const { return _simulatedPositions; }  // one for each simulated step
    bool Collision() const { return _collision; }  // something has touched it since the last prediction

    void SimulateTrajectory();  // makes a copy ready to fly
    void Clear();
    void UpdateSimulatedPhysics(const Vec3& position) { _simulatedPositions.push_back(position); }

    FIELDS(_simulateTrajectoryAction)

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;
    void OnContactEnter(const Contact&) override { _collision = true; }

private:
    std::string _simulateTrajectoryAction;  // a method of this object that starts a copy: gives it its speed
    RigidBody* _rigidBody = nullptr;
    ::Collider* _collider = nullptr;
    Ref<PhysicsSimulator> _physicsSimulator;
    std::vector<Vec3> _simulatedPositions;
    bool _collision = false;
};
