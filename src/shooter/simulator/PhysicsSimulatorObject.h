#pragma once
#include "engine/physics/colliders/Collider.h"

class PhysicsSimulator;

// Something solid that the simulated bodies can run into.
class PhysicsSimulatorObject : public Component {
public:
    ::Collider* Collider() const { return _collider; }

protected:
    void Awake() override;
    void Start() override;
    void OnDestroy() override;

private:
    ::Collider* _collider = nullptr;
    Ref<PhysicsSimulator> _physicsSimulator;
};
