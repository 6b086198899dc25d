/*
 * Builds the camera rig from a template and answers questions about the board's camera, which is
 * static and so shared by all instances. Without a camera the getters give zero. Shakes and the
 * way between rooms run as routines over many frames: Shake sets the gain by which CameraNoise
 * swings, and BoardTransition times Zoom and Move. Reset ends them and puts the camera back.
 */
#include "presentation/camera/RigCameraController.h"

#include "engine/ui/Interface.h"
#include "presentation/camera/CameraNoise.h"

REGISTER_COMPONENT(RigCameraController);

void RigCameraController::Init(bool needAO) {
    if (_rig) _rig->Destroy();
    const Template* rig = (needAO ? _cameraAORef : _cameraRef).Load();
    if (!rig) return;
    _rig = rig->Instantiate(&Owner());
    // Inactive cameras count too, and their order in the rig decides: the first sees the board,
    // the second draws over the interface and may be missing.
    const std::vector<Camera*> cameras = _rig->GetComponentsWithin<Camera>(SceneObject::Inactive);
    _camera = cameras.empty() ? nullptr : cameras[0];
    _overUiCamera = cameras.size() < 2 ? nullptr : cameras[1];
    _fieldOfView = _camera ? _camera->fieldOfView : 60;
    _shakeCamera = _rig->GetComponentWithin<CameraNoise>();
}

void RigCameraController::DeInit() {
    _camera = nullptr;
    // At zero, the next call switches the camera off however many had asked for it.
    enableCount = 0;
    DisableUICamera();
}

void RigCameraController::Reset() {
    StopShake();
    // Zoom and Move work from values taken at their start and would write over those restored
    // below.
    Routines::StopAll(*this);  // it may be on its way to the next room
    enableCount = 0;
    DisableUICamera();
    if (_camera) {  // back at the first room
        _camera->Owner().SetLocalPosition(Vec3(0));
        _camera->fieldOfView = _fieldOfView;
    }
}

// --- where things are
Vec3 RigCameraController::GetCameraPos() const { return _camera ? _camera->Owner().Position() : Vec3(0); }
Vec3 RigCameraController::GetWorldToScreenPoint(const Vec3& world) const {
    return _camera ? _camera->WorldToScreenPoint(world) : Vec3(0);
}
Vec3 RigCameraController::GetWorldPosFromScreenPos(const Vec2& screen, float depth) const {
    return _camera ? _camera->ScreenToWorldPoint(Vec3(screen, depth)) : Vec3(0);
}
float RigCameraController::GetFrustumHeight(float distance) const {
    // At distance 10 with a field of view of 60 degrees this is 2 * 10 * tan(30), about 11.5.
    return _camera ? 2 * distance * std::tan(glm::radians(_camera->fieldOfView / 2)) : 0;
}
float RigCameraController::GetFrustumWidth(float distance) const {
    return _camera ? GetFrustumHeight(distance) * _camera->Aspect() : 0;
}

// --- over the interface
// Callers lift the interface's camera over this one first, so that it covers all others; the board goes above it again.
void RigCameraController::EnableUICamera() {
    ++enableCount;
    if (!_overUiCamera) return;
    // With the interface at depth 5, a camera at 3 goes to 6, and one at 8 stays there.
    _overUiCamera->depth = std::max(_overUiCamera->depth, Interface::GetCamera().depth + 1);
    _overUiCamera->SetEnabled(true);
}
void RigCameraController::DisableUICamera() {
    if (--enableCount > 0) return;
    enableCount = 0;
    if (_overUiCamera) _overUiCamera->SetEnabled(false);
}

// --- shakes
void RigCameraController::DoShake(float intensity, float duration) {
    // A running shake goes on unchanged; the new one is dropped, not queued.
    if (_shakeCoroutine.IsRunning() || !_shakeCamera) return;
    _shakeDuration = _shakeTime = duration;
    _shakeCoroutine = Shake(intensity);
}
void RigCameraController::StopShake() {
    // A stopped routine doesn't get to its own last line, so the gain is cleared here.
    if (_shakeCamera) _shakeCamera->amplitudeGain = 0;
    _shakeCoroutine.Stop();
}
Routine RigCameraController::Shake(float intensity) {
    while (_shakeTime > 0 && _shakeCamera) {
        _shakeTime -= Clock::Delta();
        // Fades in a straight line: intensity 2 with half the time left gives 1.
        _shakeCamera->amplitudeGain = Lerp(0.f, intensity, _shakeTime / _shakeDuration);
        co_await NextFrame();
    }
    if (_shakeCamera) _shakeCamera->amplitudeGain = 0;
}

// --- from room to room
void RigCameraController::DoBoardTransition(const Vec3& movementOffset, std::function<void()> onCameraTransitionEnd) {
    BoardTransition(movementOffset, std::move(onCameraTransitionEnd));
}
Routine RigCameraController::BoardTransition(Vec3 movementOffset, std::function<void()> onEnd) {
    const CameraBoardTransitionAnimationData& data = _boardTransitionData;
    Zoom(data.ZoomFoVOffset());
    co_await Seconds(data.ZoomToMovementWaitTime());
    Move(movementOffset);
    co_await Seconds(data.MovementAniamtionTime());
    // Starts from the field of view it finds, so the first zoom must have ended by now for the two
    // to cancel out.
    Zoom(-data.ZoomFoVOffset());
    co_await Seconds(data.ZoomToMovementWaitTime());
    if (onEnd) onEnd();
}
Routine RigCameraController::Zoom(float offset) {
    if (!_camera) co_return;
    const float from = _camera->fieldOfView, duration = _boardTransitionData.ZoomAnimationTime();
    // The camera may go while this waits, so it is checked again after each frame.
    for (float time = 0; time < duration && _camera;) {
        time += Clock::Delta();
        _camera->fieldOfView =
            Lerp(from, from + offset, _boardTransitionData.ZoomAnimationCurve().Evaluate(Clamp01(time / duration)));
        co_await NextFrame();
    }
    // Lands on the exact end whatever the curve gave last; with a duration of zero this is the
    // only step.
    if (_camera) _camera->fieldOfView = from + offset;
}
Routine RigCameraController::Move(Vec3 offset) {
    if (!_camera) co_return;
    const Vec3 from = _camera->Owner().LocalPosition();
    const float duration = _boardTransitionData.MovementAniamtionTime();
    for (float time = 0; time < duration && _camera;) {
        time += Clock::Delta();
        _camera->Owner().SetLocalPosition(Lerp(
            from, from + offset, _boardTransitionData.MovementAnimationCurve().Evaluate(Clamp01(time / duration))));
        co_await NextFrame();
    }
    if (_camera) _camera->Owner().SetLocalPosition(from + offset);
}
