/*
 * Owns the camera and the measures of the interface, converts points between screen, interface and
 * scene, and runs the pass that arranges it. Layout empties all canvases and walks the tree of
 * each outermost one; drawing and the search for touches then work from the lists this leaves.
 * Click arranges first and then presses a button through Input, so it meets the same obstacles as
 * a finger. The settings live in this file and last until Reset.
 */
#include "engine/ui/Interface.h"

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InterfaceWalk.h"
#include "engine/ui/TouchReceiver.h"

namespace {
constexpr float kCameraDistance = 100;

// Becomes empty when the camera is destroyed; GetCamera then makes a new one.
Ref<Camera> interfaceCamera;
Rect safeArea{0, 0, 1, 1};
bool fitsScreen = true;
// Zero matches no real size, so the first Layout arranges hidden canvases too.
Vec2 arrangedFor{0};  // the canvas size
}  // namespace

// --- camera and screen

Camera& Interface::GetCamera() {
    if (Camera* camera = interfaceCamera.Get()) return *camera;
    SceneObject& object = SceneObject::Create("InterfaceCamera");
    Scene::KeepAcrossLoads(object);
    object.SetLocalPosition({0, 0, -kCameraDistance});
    Camera& camera = object.AddComponent<Camera>();
    camera.isOrthographic = true;
    // This is half the height the camera shows: a canvas 1000 units high needs 500 * kUnit.
    // FillScreen scales by the same unit, so the canvas fits exactly.
    camera.orthographicSize = CanvasSize().y * kUnit / 2;
    camera.farPlane = 2 * kCameraDistance;
    camera.depth = 10;
    camera.cullingMask = 1u << kLayer;
    // Clearing only the depth keeps the picture of the cameras drawn before it.
    camera.clear = Camera::Clear::Depth;
    interfaceCamera = camera;
    return camera;
}

Vec2 Interface::CanvasSize() {
    const Vec2 screen = Input::ScreenSize();
    if (!fitsScreen) return screen;
    // The smaller ratio makes one side equal to the reference and the other at least as long. With
    // a reference of 1000 x 500, a screen of 3000 x 1000 has ratios 3 and 2 and gives 1500 x 500.
    return screen / std::min(screen.x / kReference.x, screen.y / kReference.y);
}

void Interface::FitScreen(bool doesFit) { fitsScreen = doesFit; }

const Rect& Interface::SafeArea() { return safeArea; }
void Interface::SetSafeArea(const Rect& shares) { safeArea = shares; }

// --- between screen, canvas and world

Vec3 Interface::ScreenToWorld(const Vec2& screen) {
    return GetCamera().ScreenToWorldPoint(Vec3(screen, kCameraDistance));
}

Vec2 Interface::WorldToScreen(const Vec3& world) { return Vec2(GetCamera().WorldToScreenPoint(world)); }

Vec3 Interface::FromScene(const Vec3& world, const Camera& camera) {
    // Goes by way of the pixel, so the distance from the scene camera is lost and the point lands
    // at the depth of the interface.
    return ScreenToWorld(Vec2(camera.WorldToScreenPoint(world)));
}

namespace {
const Camera& CameraOver(const SceneObject& object) {
    const Canvas* canvas = object.GetComponentInParents<Canvas>();
    const Camera* camera = canvas ? canvas->SeenBy() : nullptr;
    // Also for things outside any canvas, or on one that no camera sees.
    return camera ? *camera : Interface::GetCamera();
}
}  // namespace

Vec2 Interface::ScreenToPoint(const Vec2& screen, const RectTransform& in) {
    return PointOnPlane(in.Owner().LocalToWorld(), CameraOver(in.Owner()).ScreenPointToRay(screen));
}

Rect Interface::ScreenRect(RectTransform& rect) {
    const Camera& camera = CameraOver(rect.Owner());
    // Starts inside out, so the first corner replaces both. The result is the upright box around
    // all four corners, also for a turned rectangle.
    Vec2 least(1e9f), most(-1e9f);
    for (const Vec2 corner : {Vec2(0, 0), Vec2(1, 0), Vec2(0, 1), Vec2(1, 1)}) {
        const Vec2 point(camera.WorldToScreenPoint(rect.PointAt(corner)));
        least = glm::min(least, point);
        most = glm::max(most, point);
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

// --- the pass

void Interface::Layout() {
    const bool isOtherSize = std::exchange(arrangedFor, CanvasSize()) != CanvasSize();
    // New rectangles and another screen size concern hidden canvases as well; otherwise they would
    // appear with an outdated arrangement when switched on.
    const bool alsoHidden = RectTransform::AreNew() || isOtherSize;
    if (interfaceCamera) interfaceCamera->orthographicSize = CanvasSize().y * kUnit / 2;

    const auto& canvases = Canvas::Existing();
    // Those skipped below are emptied too, so a canvas that was switched off keeps no items to be
    // touched.
    for (Canvas* canvas : canvases) canvas->Clear();
    // An index stays valid if the list grows during a walk, which an iterator might not.
    for (std::size_t i = 0; i < canvases.size(); ++i) {
        Canvas& canvas = *canvases[i];
        SceneObject& object = canvas.Owner();
        // Nested canvases are left out here because they belong to the tree of their outermost
        // one.
        if (object.IsGone() || (!alsoHidden && !canvas.IsLive()) || !canvas.IsOutermost()) continue;
        if (&object.GetScene() == &Scene::Templates()) continue;
        if (canvas.space == Canvas::Space::Screen) canvas.FillScreen();
        InterfaceWalk(alsoHidden).Visit(object, Vec2(0), Vec2(0.5f), {}, true);
    }
}

void Interface::Layout(SceneObject& object) {
    const SceneObject* parent = object.Parent();
    const RectTransform* area = parent ? parent->GetComponent<RectTransform>() : nullptr;
    // Arranges one branch, hidden or not, in the area of its parent. Without a parent rectangle it
    // gets size zero and a centered pivot.
    InterfaceWalk(true).Visit(object, area ? area->Size() : Vec2(0), area ? area->pivot : Vec2(0.5f), {}, false);
}

// --- clicks by name

namespace {
void CollectButtons(const std::vector<SceneObject*>& objects, std::string_view name, std::vector<SceneObject*>& found) {
    for (SceneObject* object : objects) {
        // Hidden ones are not sorted out here, so that Click can say why they can't be pressed.
        if (object->Name() == name && object->GetComponent<TouchReceiver>()) found.push_back(object);
        CollectButtons(object->Children(), name, found);
    }
}

bool IsShown(const SceneObject& object) {
    for (const Canvas* canvas : Canvas::Existing())
        for (const Canvas::Item& item : canvas->Items())
            if (item.part && &item.part->Owner() == &object) return item.tint.a > 0;
    return false;
}

// Returns an empty string if a finger at this point would reach the button. The checks go from the
// general to the particular, and the first that fails gives the reason.
std::string WhyUntouchable(SceneObject& button, const Vec2& screen) {
    const std::string& name = button.Name();
    if (!IsShown(button)) return name + " is hidden";
    if (EventSystem::IsBlocked()) return name + " is blocked: the whole screen takes no touches";
    const Vec2 size = Input::ScreenSize();
    if (!Rect{0, 0, size.x, size.y}.Contains(screen)) return name + " is outside the screen";
    SceneObject* under = EventSystem::Under(screen);
    if (!under) return name + " is blocked: it takes no touches now";
    // The finger may meet a label inside the button, so the receivers are compared and not the
    // objects.
    if (EventSystem::ReceiverOf(*under) != EventSystem::ReceiverOf(button))
        return name + " is covered by " + under->Path();
    // CollectButtons took only objects with a receiver, so there is one to ask.
    return button.GetComponent<TouchReceiver>()->IsInteractable() ? "" : name + " is switched off";
}
}  // namespace

std::string Interface::Click(std::string_view name) {
    // Places and item lists must be up to date before they are asked about.
    Layout();
    std::vector<SceneObject*> buttons;
    for (const auto& scene : Scene::All())
        if (scene.get() != &Scene::Templates()) CollectButtons(scene->Roots(), name, buttons);
    if (buttons.empty()) return fmt::format("there is no button {}", name);

    std::string reason;
    for (SceneObject* button : buttons) {
        const Vec2 center = ScreenRect(RectTransform::Of(*button)).Center();
        const std::string problem = WhyUntouchable(*button, center);
        if (problem.empty()) {
            // Only Input is told here; the receiver hears of it when touches are handled. An empty
            // result means that the press was sent, not that the click has run.
            Input::Press(0, center);
            Input::Release(0);
            return {};
        }
        // The reason of an active button replaces an earlier one: with a hidden, inactive twin and
        // a covered, active one, the covering is reported.
        if (reason.empty() || button->IsActive()) reason = problem;
    }
    return reason;
}

void Interface::Reset() {
    // Only lets go of the camera, without destroying its object; the next GetCamera makes another.
    interfaceCamera = nullptr;
    safeArea = {0, 0, 1, 1};
    fitsScreen = true;
    arrangedFor = Vec2(0);
    EventSystem::Reset();
}
