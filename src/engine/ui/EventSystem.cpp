/*
 * Turns the touches of a frame into presses, drags, releases and clicks for the receivers under
 * them. HandleTouches keeps one record for each finger: Begin makes it, Continue may turn it into
 * a drag, and End settles whether it was a click. What lies under a finger is sought in the
 * canvases from the topmost down, and then among the colliders of the scene. Receivers run foreign
 * code that can destroy objects or change the records, so records refer to components through Ref
 * and are reached by index or copied.
 */
#include "engine/ui/EventSystem.h"

#include "engine/base/Guard.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/TouchReceiver.h"

namespace {
// Multiplied by the dots per inch, so the way a finger must go is equally long on every screen: 12
// pixels at 200 dpi.
constexpr float kDragStart = 0.06f;  // inches

// One that is told of a finger, as long as it lives.
struct Receiver {
    // Both point to the same object: the Ref tells whether it still lives, the plain pointer
    // spares another cast.
    Ref<Component> component;
    TouchReceiver* receiver = nullptr;

    TouchReceiver* Get() const { return component ? receiver : nullptr; }
};

struct Finger {
    int finger;
    Vec2 start;
    Ref<SceneObject> touched;
    bool isOnInterface;
    // The pressed one hears of release and click, the dragged one of the drag. They can be the
    // same receiver.
    Receiver pressed, dragged;
    bool isDecided = false;  // that it is a drag or never will be
};

std::vector<Finger> fingers;

template <class Call>
void Tell(const Receiver& receiver, Call call) {
    if (TouchReceiver* told = receiver.Get())
        Guard("touch of " + receiver.component->Owner().Path(), [&] { call(*told); });
}

// The nearest from an object outwards that fits.
template <class Fits>
Receiver FindReceiver(SceneObject* object, Fits fits) {
    // Components that aren't live are passed over, and the search goes on outwards to the root.
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (auto* receiver = dynamic_cast<TouchReceiver*>(component);
                receiver && component->IsLive() && fits(*receiver))
                return {component, receiver};
    return {};
}

// --- who is under a finger

struct Sheet {
    Canvas* canvas;
    Camera* camera;
    int distance;
};

// As cameras draw them: by camera, order and distance, then the oldest first.
const std::vector<Sheet>& SheetsFromLowest() {
    // Shared by all calls: the returned list holds only until the next call.
    static std::vector<Sheet> sheets;
    sheets.clear();
    for (Drawable* drawable : Drawable::All()) {
        auto* canvas = dynamic_cast<Canvas*>(drawable);
        Camera* camera = canvas && !canvas->Items().empty() ? canvas->SeenBy() : nullptr;
        // SeenBy answers for the outermost canvas, so a nested one on another layer has to be
        // checked by itself.
        if (!camera || !camera->IsLive() || !camera->Sees(canvas->Owner())) continue;
        const float distance = glm::dot(canvas->WorldBounds().center, camera->Owner().Forward());
        // Cut to thousandths, so that tiny differences don't decide: 2.0004 and 2.0007 both give
        // 2000 and keep the order of the list.
        sheets.push_back({canvas, camera, int(distance * 1000)});
    }
    const auto isBelow = [](const Sheet& a, const Sheet& b) {
        if (a.camera->depth != b.camera->depth) return a.camera->depth < b.camera->depth;
        if (a.canvas->sortingOrder != b.canvas->sortingOrder) return a.canvas->sortingOrder < b.canvas->sortingOrder;
        return a.distance > b.distance;
    };
    for (std::size_t i = 1; i < sheets.size(); ++i)  // few and nearly sorted; equal ones keep their order
        for (std::size_t j = i; j > 0 && isBelow(sheets[j], sheets[j - 1]); --j) std::swap(sheets[j], sheets[j - 1]);
    return sheets;
}

bool IsHit(const Canvas& canvas, const Canvas::Item& item, const Ray& ray) {
    const InterfacePart* part = item.part.Get();
    return item.takesTouches && part && part->IsLive() &&
           item.rect.Contains(PointOnPlane(part->Owner().LocalToWorld(), ray)) && canvas.IsInsideClip(item, ray);
}

// --- the life of a touch

void Begin(const Touch& touch) {
    Finger finger{touch.finger, touch.position};
    SceneObject* touched = EventSystem::Under(touch.position);
    // While touches are blocked the finger counts as on the interface, and its record names
    // nothing touched, so it stays without effect even if the blocker goes before it lifts.
    finger.isOnInterface = touched || EventSystem::IsBlocked();
    if (!finger.isOnInterface) touched = EventSystem::InScene(touch.position);
    if (touched && !EventSystem::IsBlocked()) {
        finger.touched = touched;
        finger.pressed = FindReceiver(touched, [](const TouchReceiver&) { return true; });
    }
    const Receiver pressed = finger.pressed;
    // Recorded before the receiver is told, so that OnPress can already ask BeganOnInterface. The
    // receiver was copied first, as the record is moved away here.
    fingers.push_back(std::move(finger));
    if (const TouchReceiver* receiver = pressed.Get(); receiver && receiver->IsInteractable())
        Tell(pressed, [&](TouchReceiver& r) { r.OnPress(touch); });
}

bool HasWandered(const Finger& finger, const Touch& touch) {
    // Once decided, a finger counts as wandered even if it returns to where it began.
    return finger.isDecided || glm::distance(touch.position, finger.start) >= kDragStart * Input::Dpi();
}

// By index: what is told may block touches or destroy things, and the list may move.
void TryDrag(std::size_t index, const Touch& touch) {
    if (fingers[index].isDecided || !HasWandered(fingers[index], touch)) return;
    // There is one chance only: if nobody wants this movement, the finger never becomes a drag,
    // and the press stays in force.
    fingers[index].isDecided = true;
    const Vec2 movement = touch.position - fingers[index].start;
    SceneObject* touched = fingers[index].touched.Get();
    // The nearest that wants this direction gets it, as a list around a button: the button is then
    // released without a click and the list drags.
    const Receiver dragged =
        FindReceiver(touched, [&](const TouchReceiver& r) { return r.IsInteractable() && r.WantsDrag(movement); });
    if (!dragged.Get()) return;
    fingers[index].dragged = dragged;
    // The press is cleared before the call, so End can't release the same receiver a second time.
    if (dragged.receiver != fingers[index].pressed.receiver)
        Tell(std::exchange(fingers[index].pressed, {}), [&](TouchReceiver& r) { r.OnRelease(touch); });
    Tell(dragged, [&](TouchReceiver& r) { r.OnDragBegin(touch); });
}

void Continue(std::size_t index, const Touch& touch) {
    TryDrag(index, touch);
    // In the frame in which a drag starts, OnDrag follows OnDragBegin with the same touch. Without
    // a drag nobody is told.
    Tell(fingers[index].dragged, [&](TouchReceiver& r) { r.OnDrag(touch); });
}

// A finger that wanders over the scene moves the view, and what it began on moves along: that is no click.
bool IsStillOn(const Finger& finger, const Touch& touch) {
    if (!finger.touched || EventSystem::IsBlocked()) return false;
    if (!finger.isOnInterface && HasWandered(finger, touch)) return false;
    SceneObject* now = EventSystem::Under(touch.position);
    if (!now && !finger.isOnInterface) now = EventSystem::InScene(touch.position);
    // Compares receivers, not objects: sliding from a button's label to its picture is still on
    // the button.
    return now && FindReceiver(now, [](const TouchReceiver&) { return true; }).receiver == finger.pressed.receiver;
}

void End(const Finger& finger, const Touch& touch) {
    Tell(finger.dragged, [&](TouchReceiver& r) { r.OnDragEnd(touch); });
    const TouchReceiver* pressed = finger.pressed.Get();
    if (!pressed) return;
    // Settled before OnRelease, which may change what lies under the finger. The plain pointer is
    // asked about the drag, so a drag whose receiver has died still rules out a click. A canceled
    // touch only releases.
    const bool isClick = touch.phase == TouchPhase::Ended && !finger.dragged.receiver && pressed->IsInteractable() &&
                         IsStillOn(finger, touch);
    Tell(finger.pressed, [&](TouchReceiver& r) { r.OnRelease(touch); });
    if (isClick) Tell(finger.pressed, [](TouchReceiver& r) { r.OnClick(); });
}
}  // namespace

SceneObject* EventSystem::Under(const Vec2& screen) {
    const auto& sheets = SheetsFromLowest();
    // From the topmost canvas and its last item down, the reverse of drawing. Items that take no
    // touches let the search go on to what lies beneath.
    for (std::size_t s = sheets.size(); s-- > 0;) {
        const Canvas& canvas = *sheets[s].canvas;
        const Ray ray = sheets[s].camera->ScreenPointToRay(screen);
        for (std::size_t i = canvas.Items().size(); i-- > 0;)
            if (IsHit(canvas, canvas.Items()[i], ray)) return &canvas.Items()[i].part->Owner();
    }
    return nullptr;
}

SceneObject* EventSystem::InScene(const Vec2& screen) {
    const auto& cameras = Camera::All();
    for (std::size_t i = cameras.size(); i-- > 0;) {
        const Camera& camera = *cameras[i];
        // A camera with a target of its own is passed over. If the ray of one camera hits nothing,
        // the one before it in the list is asked.
        if (camera.Target()) continue;
        const auto hit = Physics::RayCast(camera.ScreenPointToRay(screen), camera.farPlane, camera.cullingMask);
        if (hit) return &hit->collider->Owner();
    }
    return nullptr;
}

Component* EventSystem::ReceiverOf(SceneObject& touched) {
    return FindReceiver(&touched, [](const TouchReceiver&) { return true; }).component.Get();
}

bool EventSystem::BeganOnInterface(int finger) {
    const auto found = std::ranges::find(fingers, finger, &Finger::finger);
    return found != fingers.end() && found->isOnInterface;
}

// A finger that ended is remembered until the next frame, for those who ask about it.
void EventSystem::HandleTouches() {
    const auto& touches = Input::Touches();
    // A record goes when its touch is no longer listed, or when the same finger number begins
    // again, so that the old one can't be mistaken for the new.
    std::erase_if(fingers, [&](const Finger& finger) {
        const auto touch = std::ranges::find(touches, finger.finger, &Touch::finger);
        return touch == touches.end() || touch->phase == TouchPhase::Began;
    });
    for (const Touch& touch : touches) {
        // A touch without a record, as after Reset, is ignored until its finger goes down anew.
        const auto known = std::ranges::find(fingers, touch.finger, &Finger::finger);
        if (touch.phase == TouchPhase::Began)
            Begin(touch);
        else if (known == fingers.end())
            continue;
        else if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled)
            End(Finger(*known), touch);
        else
            Continue(std::size_t(known - fingers.begin()), touch);
    }
}

// Receivers still pressed or dragged aren't told of a release.
void EventSystem::Reset() { fingers.clear(); }
