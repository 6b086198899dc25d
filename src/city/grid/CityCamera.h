#pragma once
#include <optional>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/streams/Subscription.h"
#include "engine/tasks/Routine.h"

class Camera;
class CitySettings;
namespace Touches {
class TouchInfo;
}

// Looks down at the city: one finger drags it along, two zoom, and other parts of the city lead it to what happens. The
// ground stays under the fingers; only beyond the border it holds back, and returns when they let go.
class CityCamera : public Component {
public:
    static constexpr float kDefaultZoom = -1;

    struct Focus {
        Vec3 target{0};
        float zoom = 0;  // half the height that is seen, in world units
    };

    CityCamera();
    ~CityCamera() override;

    bool LockTouches = false;

    void SetFocus(const Vec3& target, float targetZoom, bool animated);
    bool GroundCast(const Vec2& screen, Vec3& position) const;  // the point of the ground under that of the screen
    void MoveCamera(const Vec3& move, bool withInertia);
    void MovingOutOfScreen(const Vec2& touchPosition);  // follows a finger that drags a building to the border
    void CanScroll(bool canScroll) { _canScroll = canScroll; }

    ::Camera& Camera() const { return *cachedCamera; }
    bool IsMoving() const { return cameraScrollSpeed != Vec3(0); }  // by itself, after a finger let go
    bool IsOverUI() const;
    bool canTouch() const;
    int TouchesCount() const;
    int CameraMoves() const { return cameraMoves; }

    FIELDS(settings)

protected:
    void Awake() override;
    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;
    void OnApplicationFocus(bool hasFocus) override;

private:
    using TouchInfo = Touches::TouchInfo;

    void TouchBegan(const TouchInfo& touch);
    void TouchMoved(const TouchInfo& touch);
    void TouchEnded(const TouchInfo& touch);
    bool IsInSafeZone(const TouchInfo& touch) const;
    static bool IsDragged(const TouchInfo& touch);
    void Scroll();
    void Pinch();
    void Coast();
    void UpdateFocus(bool animated);
    Routine LeaveWhenCovered();
    void HoldBack(const Vec3& from, const Vec3& move);
    Vec3 GroundAt(const Vec2& screen) const;  // the middle of the city where there is none
    Vec3 GroundInMiddle() const;
    float UsualZoom() const;  // a slim phone sees as much of the city from side to side as a wide one

    Link<CitySettings> settings;
    std::vector<TouchInfo> touches;  // the fingers that it follows, two at most, in the order in which they came
    Link<::Camera> cachedCamera;
    Vec3 cameraScrollSpeed{0};  // after a finger let go, in world units a second
    Bounds bounds;              // of the ground in the middle of the screen
    std::optional<Focus> focus;
    bool _canScroll = true;  // with one finger
    int cameraMoves = 0;
    bool updateCamera = true;  // the main screen shows the city, not the shop or the events
    bool _adsShown = false;
    Subscriptions _disposable, _fingers;
};
