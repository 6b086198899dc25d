#pragma once
#include "engine/render/Camera.h"

class CameraTransposer;

// Fits a following camera to screens of another shape than the one that it was set up for.
class CameraRigResize : public Component {
public:
    void Resize();

    FIELDS(_aspectRatioBase, _recalculateInUpdate, _resizeBiggerAspect)

protected:
    void Awake() override;
    void Start() override { Resize(); }
    void Update() override;

private:
    Vec2Int _aspectRatioBase{9, 16};
    bool _recalculateInUpdate = false;
    bool _resizeBiggerAspect = false;  // on wider screens it steps back instead
    Link<Camera> _camera;
    Link<CameraTransposer> _transposer;
    float _cameraAspecRatioBase = 60;
    Vec3 _cameraPosBase{0};
};
