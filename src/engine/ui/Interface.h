#pragma once
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"

// The interface as a whole: the camera before which its canvases stand, the way between screen, canvas and world, and
// the pass that puts everything in its place.
class Interface {
public:
    static constexpr int kLayer = 5;
    static constexpr float kUnit = 0.01f;          // a canvas unit in the world
    static constexpr Vec2 kReference{1080, 1920};  // every screen shows at least this much, in canvas units

    static Camera& GetCamera();
    static Vec2 CanvasSize();
    static void FitScreen(bool doesFit);  // else a canvas unit is a pixel, whatever the screen

    // What no notch or rounded corner covers, in shares of the screen.
    static const Rect& SafeArea();
    static void SetSafeArea(const Rect& shares);

    // --- between screen, canvas and world. Screen points are pixels from the lower left.
    static Vec3 ScreenToWorld(const Vec2& screen);  // on the plane where screen canvases stand
    static Vec2 WorldToScreen(const Vec3& world);
    static Vec3 FromScene(const Vec3& world, const Camera& camera);          // over what that camera shows there
    static Vec2 ScreenToPoint(const Vec2& screen, const RectTransform& in);  // in the rectangle's own space
    static Rect ScreenRect(RectTransform& rect);

    // Arranges and places everything, then notes what is to be drawn and touched. Once a frame, after all that moves;
    // call it to have the places at once.
    static void Layout();
    // The same for one object and all below it, hidden or not.
    static void Layout(SceneObject& object);

    // Presses the button of that object name as a finger would: down in the next frame, up in the one after. Answers
    // why it can't, or nothing.
    static std::string Click(std::string_view name);

    static void Reset();  // at the end of a run
};
