#pragma once
#include "engine/scene/SceneObject.h"

class LineRenderer;
class PhysicsSimulatorTrajectoryObject;

// Draws the way that a body will take.
class PreviewTrajectory : public Component {
public:
    FIELDS(_lineRenderer)

protected:
    void Awake() override;
    void Update() override;

private:
    Link<LineRenderer> _lineRenderer;
    PhysicsSimulatorTrajectoryObject* _trajectorySimulator = nullptr;
};
