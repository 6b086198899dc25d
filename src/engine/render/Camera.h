#pragma once
#include <functional>
#include <span>

#include "engine/scene/SceneObject.h"

class Camera;
class RenderTexture;

// What the camera hands to everything that it draws.
struct View {
    Mat4 view{1}, projection{1}, viewProjection{1};
    Vec3 eye{0}, right{1, 0, 0}, up{0, 1, 0}, forward{0, 0, 1};
    Rect pixels;                 // where on the target
    std::array<Vec4, 6> planes;  // inside is positive

    static View Flat(const Vec2& size);    // a plain sheet of pixels, its origin at the lower left
    Vec2 PixelOf(const Vec4& clip) const;  // of a point as the projection has it
    // The whole pixels in which a solid rectangle hides all that lies behind it: none when it is turned, or too small
    // to be worth it.
    Rect PixelsBehind(const Mat4& place, const Rect& solid) const;
    bool Sees(const Bounds& bounds) const;
    bool Sees(const Vec3& center, float radius) const;
};

// Beside a camera on the same object, steps in while it draws: for effects over the finished picture.
class CameraEffect {
public:
    virtual ~CameraEffect() = default;
    virtual void BeforeDrawing(Camera&) {}
    virtual bool ChangesPicture() const { return false; }
    virtual void ChangePicture(RenderTexture& source, RenderTexture* target) {}  // no target: the screen
    virtual void AfterDrawing(Camera&) {}
};

// An eye on the scene. Screen points are pixels from the lower left, their z the distance in front of the camera. All
// of it can be asked without a window.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;

    bool isOrthographic = false;
    float fieldOfView = 60;      // of the whole height, in degrees
    float orthographicSize = 5;  // half the visible height
    float nearPlane = 0.3f, farPlane = 1000;
    float depth = 0;                         // lower ones draw first
    std::uint32_t cullingMask = ~(1u << 5);  // a bit for each layer: all but the interface, which has its own camera
    enum class Clear { Color, Depth } clear = Clear::Color;
    Color background{0.19f, 0.3f, 0.47f, 1};
    Color backgroundTop{0, 0, 0, 0};  // clear: the same all over; else the background changes into it upwards
    Rect viewport{0, 0, 1, 1};        // share of the target

    static Camera* Main();                     // the live one drawn last of those on objects tagged "MainCamera"
    static const std::vector<Camera*>& All();  // live ones, in drawing order

    RenderTexture* Target() const;  // none: the screen
    void SetTarget(RenderTexture* target);

    Vec2 PixelSize() const;
    float Aspect() const { return PixelSize().x / PixelSize().y; }
    View GetView() const;

    Vec3 WorldToScreenPoint(const Vec3& world) const;
    Vec3 ScreenToWorldPoint(const Vec3& screen) const;
    Vec3 WorldToViewportPoint(const Vec3& world) const;  // 0 to 1 over its viewport
    Vec3 ViewportToWorldPoint(const Vec3& point) const;
    Vec3 ScreenToViewportPoint(const Vec3& screen) const;
    Vec3 ViewportToScreenPoint(const Vec3& point) const;
    Ray ScreenPointToRay(const Vec2& screen) const;  // from the near plane
    Ray ViewportPointToRay(const Vec2& point) const;

    bool Sees(const SceneObject& object) const { return cullingMask >> object.Layer() & 1; }

    // Where nothing is left of what the other drew before it. An effect may still want that picture.
    void AddHidden(const Camera& other, std::vector<Rect>& pixels) const;
    bool IsSeen(std::span<const Rect> hidden) const;  // not all of it is hidden

    // Draws once, now, into its target; the frame loop does it for every live camera, and tells where nothing of it
    // will be seen.
    void Render(std::span<const Rect> hidden = {});

    FIELDS(isOrthographic, fieldOfView, orthographicSize, nearPlane, farPlane, depth, cullingMask, clear, background,
           backgroundTop, viewport)

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    Mat4 Projection() const;
    Rect PixelRect() const;
    bool HasEffect() const;
    void DrawScene(RenderTexture* target, std::span<const Rect> hidden = {});
    void ClearTarget(const View& view, std::span<const Rect> hidden) const;

    std::vector<CameraEffect*> _effects;
    std::unique_ptr<RenderTexture> _picture;  // of the scene, while an effect works on it
    Link<RenderTexture> _target;
};
ENUM_NAMES(Camera::Clear, Color, Depth)
