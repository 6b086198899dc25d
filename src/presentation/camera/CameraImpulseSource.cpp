/*
 * Passes the settings of a piece on to a noise component above the board's camera; without a
 * camera, a signal or such a component nothing happens.
 */
#include "presentation/camera/CameraImpulseSource.h"

#include "presentation/camera/CameraNoise.h"
#include "presentation/camera/RigCameraController.h"

REGISTER_COMPONENT(CameraImpulseSource);
REGISTER_ASSET(CameraImpulseSettings);

void CameraImpulseSource::GenerateImpulse() {
    const Camera* camera = RigCameraController::GetCamera();
    if (!camera || !signal) return;
    if (CameraNoise* noise = camera->Owner().GetComponentInParents<CameraNoise>())
        noise->AddImpulse(*signal, sustainTime);
}
