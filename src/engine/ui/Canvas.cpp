/*
 * Keeps the list of parts a canvas shows and draws it from first to last. The layout pass empties
 * the list with Clear, then refills it through AddClip and Add; Draw, AddHidden and the search for
 * touched parts read it until the next pass. An item names its clip by its index in _clips, so the
 * two lists are emptied together. Each canvas is in a shared list from its constructor to its
 * destructor, which is how the interface finds them.
 */
#include "engine/ui/Canvas.h"

#include "engine/render/Painter.h"
#include "engine/ui/Interface.h"

REGISTER_COMPONENT(Canvas);

namespace {
std::vector<Canvas*> existingCanvases;
}

const std::vector<Canvas*>& Canvas::Existing() { return existingCanvases; }

Canvas::Canvas() { existingCanvases.push_back(this); }
Canvas::~Canvas() { std::erase(existingCanvases, this); }

void Canvas::Awake() {
    if (space != Space::Screen || !IsOutermost()) return;
    Interface::GetCamera();  // there is one as soon as there is something to see
    FillScreen();
}

bool Canvas::IsOutermost() const {
    const SceneObject* parent = Owner().Parent();
    return !parent || !parent->GetComponentInParents<Canvas>();
}

// The loop runs on to the root, so the last canvas found is the outermost, and its space counts
// rather than this one's. In the world the last camera in the list that sees it wins; null means
// that none does.
Camera* Canvas::SeenBy() const {
    const Canvas* outermost = this;
    for (const SceneObject* o = Owner().Parent(); o; o = o->Parent())
        if (const Canvas* outer = o->GetComponent<Canvas>()) outermost = outer;
    if (outermost->space == Space::Screen) return &Interface::GetCamera();

    Camera* last = nullptr;
    for (Camera* camera : Camera::All())
        if (camera != &Interface::GetCamera() && camera->Sees(outermost->Owner())) last = camera;
    return last;
}

void Canvas::FillScreen() {
    SceneObject& object = Owner();
    // Only the default layer is replaced, as the interface camera shows no layer but its own; one
    // chosen by hand stays.
    if (object.Layer() == 0) object.SetLayer(Interface::kLayer);
    object.SetLocalScale(Vec3(Interface::kUnit));
    RectTransform& area = RectTransform::Of(object);
    // With both anchors on one point the parent's size adds nothing, so sizeDelta is the whole
    // size.
    area.anchorMin = area.anchorMax = area.pivot = Vec2(0.5f);
    area.sizeDelta = Interface::CanvasSize();
}

Bounds Canvas::WorldBounds() const {
    const Rect rect = RectTransform::Of(Owner()).GetRect();
    return Bounds{Vec3(rect.Center(), 0), Vec3(rect.Size() / 2.f, 0)}.Transformed(Owner().LocalToWorld());
}

// --- what it shows

void Canvas::Clear() {
    _items.clear();
    _clips.clear();
}

void Canvas::Add(InterfacePart& part, const Rect& rect, const Surroundings& surroundings) {
    // The place is taken with the first item, so a refill must start with Clear; otherwise
    // WayToDrawnPlace would measure from an old place.
    if (_items.empty()) _arrangedAt = Owner().LocalToWorld();
    const Mat4& place = part.Owner().LocalToWorld();
    if (surroundings.clip >= 0 && IsFarOutside(_clips[surroundings.clip], place, rect)) return;
    const bool isTouched = surroundings.canvasTakesTouches && surroundings.groupTakesTouches && part.TakesTouches();
    _items.push_back({part, surroundings.squash ? *surroundings.squash * place : place, rect, surroundings.tint,
                      surroundings.clip, isTouched});
}

// A long list stands mostly outside its window. Texts and shadows may reach over their rectangles.
bool Canvas::IsFarOutside(const Clip& clip, const Mat4& place, const Rect& rect) {
    constexpr float kOverhang = 500;
    const Mat4 way = clip.toLocal * place;
    const Vec2 center(TransformPoint(way, Vec3(rect.Center(), 0)));
    // Half the diagonal reaches the corners however the rectangle is turned. An unscaled one of
    // 300 x 400 gives 250 + 500 = 750, so a square of 1500 around its center is tested.
    const float reach = glm::length(TransformDirection(way, Vec3(rect.Size() / 2.f, 0))) + kOverhang;
    return !clip.rect.Overlaps({center.x - reach, center.y - reach, 2 * reach, 2 * reach});
}

// The outer clip must have been added before, or be -1 for none. ChangeClip relies on that order
// of numbers.
int Canvas::AddClip(const Mat4& place, const Rect& rect, int outer) {
    _clips.push_back({place, glm::inverse(place), rect, outer});
    return int(_clips.size()) - 1;
}

// One on a moving body is drawn with it, a little off its place.
Mat4 Canvas::WayToDrawnPlace() const {
    const Mat4& drawn = Owner().LocalToWorld();
    // A place flattened to zero scale has no inverse, so its items stay where they were listed.
    if (drawn == _arrangedAt || glm::determinant(_arrangedAt) == 0) return Mat4(1);
    return drawn * glm::inverse(_arrangedAt);
}

Rect Canvas::PixelsBehind(const Item& item, const View& view) {
    const InterfacePart* part = item.part.Get();
    const bool isWhole = item.clip < 0 && item.tint.a >= 1 && part && part->IsLive();
    return isWhole ? view.PixelsBehind(item.place, part->Hides(item.rect, item.tint)) : Rect();
}

// Searches from the top down. Draw starts at the item found, since nothing below it can be seen;
// the end of the list means that no item fills the view alone.
std::vector<Canvas::Item>::const_iterator Canvas::FindFilling(const View& view) const {
    for (auto item = _items.end(); item != _items.begin();)
        if (PixelsBehind(*--item, view).Contains(view.pixels)) return item;
    return _items.end();
}

void Canvas::AddHidden(const View& view, std::vector<Rect>& pixels) const {
    for (const Item& item : _items) {
        const Rect hidden = PixelsBehind(item, view);
        const auto isWithin = [&](const Rect& other) { return other.Contains(hidden); };  // as a button on its panel
        if (hidden.width > 0 && std::ranges::none_of(pixels, isWithin)) pixels.push_back(hidden);
    }
}

void Canvas::Draw(const View& view) {
    // Must come before the first ChangeClip, which places the clips with it too.
    _way = WayToDrawnPlace();
    int clip = -1;
    const auto filling = FindFilling(view);
    for (const Item& item : std::ranges::subrange(filling == _items.end() ? _items.begin() : filling, _items.end())) {
        const InterfacePart* part = item.part.Get();
        if (!part || !part->IsLive() || item.tint.a <= 0) continue;
        if (item.clip != clip) ChangeClip(clip, item.clip);
        clip = item.clip;
        item.part->Draw(_way * item.place, item.rect, item.tint);
    }
    // Takes off the clips still in force, so that the next thing drawn isn't cut by them.
    ChangeClip(clip, -1);
}

// An inner clip has a higher number than those around it.
void Canvas::ChangeClip(int from, int to) {
    // Finds the innermost clip around both by stepping outwards from the higher number. With clips
    // 1 and 2 both inside 0, going from 1 to 2 moves common to 0, pops 1 and leaves only 2 to
    // push. Without a shared clip both end at -1.
    int common = to;
    while (from != common) {
        if (from > common) {
            Painter::PopClip();
            from = _clips[from].outer;
        } else {
            common = _clips[common].outer;
        }
    }
    // Calls itself for the outer clip first, so clips are pushed from the outside in.
    const auto pushDownTo = [&](const auto& self, int clip) -> void {
        if (clip == common) return;
        self(self, _clips[clip].outer);
        Painter::PushClip(_way * _clips[clip].place, _clips[clip].rect);
    };
    pushDownTo(pushDownTo, to);
}

bool Canvas::IsInsideClip(const Item& item, const Ray& ray) const {
    for (int clip = item.clip; clip >= 0; clip = _clips[clip].outer)
        if (!_clips[clip].rect.Contains(PointOnPlane(_clips[clip].place, ray))) return false;
    return true;
}

Vec2 PointOnPlane(const Mat4& place, const Ray& ray) {
    const Mat4 toLocal = glm::inverse(place);
    const Vec3 origin = TransformPoint(toLocal, ray.origin), direction = TransformDirection(toLocal, ray.direction);
    // The plane is z = 0 in local space. From (1, 2, -10) along (1, 0, 2) the factor is -5, which
    // gives (6, 2). A ray parallel to the plane never meets it, so its origin is used instead of
    // dividing by zero.
    return Vec2(direction.z == 0 ? origin : origin - direction * (origin.z / direction.z));
}
