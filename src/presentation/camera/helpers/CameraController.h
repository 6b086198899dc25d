/*
 * Converts between screen and world through a linked camera, and can send its own object to
 * another place.
 */
#pragma once
#include "engine/render/Camera.h"
#include "engine/tasks/Routine.h"

// A plain camera that can be sent somewhere.
class CameraController : public Component {
public:
    Vec3 GetCameraPos() const { return _camera->Owner().Position(); }
    Vec3 GetWorldPosFromScreenPos(const Vec2& screenPos, float depth) const {
        return _camera->ScreenToWorldPoint(Vec3(screenPos, depth));
    }
    Vec3 GetScreenPosFromWorldPos(const Vec3& worldPos) const { return _camera->WorldToScreenPoint(worldPos); }
    // Moves the object that holds this component, which need not be the linked camera's.
    Routine GoTo(Vec3 pos, float time, float waitTime);

    FIELDS(_camera)

private:
    Link<Camera> _camera;
};
