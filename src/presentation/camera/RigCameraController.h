#pragma once
#include <functional>

#include "engine/assets/LoadHandle.h"
#include "engine/assets/Template.h"
#include "engine/render/Camera.h"
#include "engine/tasks/Routine.h"
#include "presentation/camera/CameraBoardTransitionAnimationData.h"

class CameraNoise;

// The camera through which the board is seen: where things are on the screen, shakes, and the way from room to room.
class RigCameraController : public Component {
public:
    void Init(bool needAO);
    void DeInit();
    void Reset();

    static Camera* GetCamera() { return _camera.Get(); }  // of the level now loaded; none without one
    Camera* GetUICamera() const { return _overUiCamera.Get(); }
    Vec3 GetCameraPos() const;
    Vec3 GetWorldToScreenPoint(const Vec3& world) const;
    Vec3 GetWorldPosFromScreenPos(const Vec2& screen, float depth) const;
    float GetFrustumHeight(float distance) const;
    float GetFrustumWidth(float distance) const;

    void EnableUICamera();  // the board over the interface, until as many have let go as have asked
    void DisableUICamera();
    void DoShake(float intensity, float duration);
    void StopShake();
    void DoBoardTransition(const Vec3& movementOffset, std::function<void()> onCameraTransitionEnd);

    FIELDS(_cameraAORef, _cameraRef, _boardTransitionData)

protected:
    void OnDisable() override { StopShake(); }

private:
    Routine Shake(float intensity);
    Routine BoardTransition(Vec3 movementOffset, std::function<void()> onEnd);
    Routine Zoom(float offset);
    Routine Move(Vec3 offset);

    AssetReference<Template> _cameraAORef{"level/CameraRig"}, _cameraRef{"level/CameraRig"};
    CameraBoardTransitionAnimationData _boardTransitionData;

    static inline Ref<Camera> _camera;
    Ref<SceneObject> _rig;
    Ref<Camera> _overUiCamera;
    Ref<CameraNoise> _shakeCamera;
    float _fieldOfView = 60;  // when no transition runs
    float _shakeDuration = 0, _shakeTime = 0;
    Routine _shakeCoroutine;
    int enableCount = 0;
};
