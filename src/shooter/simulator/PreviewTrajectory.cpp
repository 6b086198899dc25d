/*
 * Hands the predicted positions to a line every frame; the trajectory object must sit on the same
 * scene object.
 */
#include "shooter/simulator/PreviewTrajectory.h"

#include "engine/render/drawables/LineRenderer.h"
#include "shooter/simulator/PhysicsSimulatorTrajectoryObject.h"

REGISTER_COMPONENT(PreviewTrajectory);

void PreviewTrajectory::Awake() { _trajectorySimulator = Owner().GetComponent<PhysicsSimulatorTrajectoryObject>(); }

void PreviewTrajectory::Update() { _lineRenderer->points = _trajectorySimulator->SimulatedPositions(); }
