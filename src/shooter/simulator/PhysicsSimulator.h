#pragma once
#include "engine/physics/PhysicsWorld.h"
#include "shooter/simulator/PhysicsSimulatorHelper.h"

class PhysicsSimulatorObject;
class PhysicsSimulatorTrajectoryObject;
class Scene;

// Foretells where bodies will go: it lets copies of them, and of what is in their way, run ahead in a world of their
// own, anew in every frame.
class PhysicsSimulator : public Component {
public:
    void SubscribePhysicsObject(PhysicsSimulatorObject& object);
    void UnsubscribePhysicsObject(PhysicsSimulatorObject& object);
    void SubscribeTrajectorySimulator(PhysicsSimulatorTrajectoryObject& object);
    void UnsubscribeTrajectorySimulator(PhysicsSimulatorTrajectoryObject& object);

    FIELDS(_simulationTime, _fixedStep)

protected:
    void Awake() override { CreateSimulatePhysicsScene(); }
    void Update() override;
    void OnDestroy() override;

private:
    void CreateSimulatePhysicsScene();
    template <class T>
    T& MakeCopy(T& original);
    void AddCollider(Collider& reference, Collider& simulated);
    PhysicsSimulatorHelper* HelperOf(const Collider* reference);
    void RemoveCollider(const Collider* reference);

    void ClearTrajectories();
    void UpdateSimulatedObjects();
    void SimulatePhysics();

    float _simulationTime = 2, _fixedStep = 0.1f;  // seconds
    Ref<Scene> _simulatePhysicsScene;
    std::unique_ptr<PhysicsWorld> _world;
    std::vector<PhysicsSimulatorHelper> _simulatedObjects;
    std::vector<PhysicsSimulatorTrajectoryObject*> _subscribedTrajectoryObjects;
};
