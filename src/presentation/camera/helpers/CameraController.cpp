/*
 * Waits, then moves its own object to a world position in fixed physics steps, and ends by writing
 * the exact target.
 */
#include "presentation/camera/helpers/CameraController.h"

REGISTER_COMPONENT(CameraController);

Routine CameraController::GoTo(Vec3 pos, float time, float waitTime) {
    co_await Seconds(waitTime);
    const Vec3 from = Owner().Position();
    for (float elapsed = 0; elapsed < time;) {
        elapsed += Clock::kPhysicsStep;
        Owner().SetPosition(Lerp(from, pos, elapsed / time));
        co_await PhysicsStep();
    }
    Owner().SetPosition(pos);
}
