#pragma once
#include "engine/scene/SceneObject.h"

class Camera;

// Looks down at the city: one finger drags it along, two zoom, and other parts of the city lead it to what happens.
class CityCamera : public Component {
public:
    static constexpr float kDefaultZoom = -1;

    bool LockTouches = false;

    void SetFocus(const Vec3& target, float targetZoom, bool animated);
    bool GroundCast(const Vec2& screen, Vec3& position) const;  // the point of the ground under that of the screen
    void MoveCamera(const Vec3& move, bool withInertia);
    void MovingOutOfScreen(const Vec2& touchPosition);  // follows a finger that drags a building to the border
    void CanScroll(bool canScroll);

    ::Camera& Camera() const;
    bool IsMoving() const;
    bool IsOverUI() const;
    int TouchesCount() const;
    int CameraMoves() const;
};
