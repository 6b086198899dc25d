/*
 * Scales the field of view by how the screen's shape compares with the base shape.
 */
#include "presentation/camera/helpers/CameraRigResize.h"

#include "engine/input/Input.h"
#include "presentation/camera/helpers/CameraTransposer.h"

REGISTER_COMPONENT(CameraRigResize);

void CameraRigResize::Awake() {
    _camera = Owner().GetComponent<Camera>();
    // Holds a field of view despite its name; Resize starts from it each time, so repeated calls
    // don't add up.
    _cameraAspecRatioBase = _camera->fieldOfView;
    _transposer = Owner().GetComponent<CameraTransposer>();
    if (_transposer) _cameraPosBase = _transposer->followOffset;
}

void CameraRigResize::Update() {
    if (_recalculateInUpdate) Resize();
}

void CameraRigResize::Resize() {
    if (!_transposer) return;
    const Vec2 screen = Input::ScreenSize(), base = _aspectRatioBase;
    const float ratio = screen.x / screen.y / (base.x / base.y);
    if (ratio > 1 && _resizeBiggerAspect) {
        // On 1080 by 1280 with a 9:16 base the ratio is 1.5: 60 degrees become 40, and a depth
        // offset of -10 becomes -15.
        _camera->fieldOfView = _cameraAspecRatioBase / ratio;
        _transposer->followOffset = _cameraPosBase * Vec3(1, 1, ratio);
    } else {
        _camera->fieldOfView = _cameraAspecRatioBase * ratio;
    }
}
