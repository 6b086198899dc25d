/*
 * Turns anchors, pivot, sizeDelta and anchoredPosition into a rectangle, and keeps the object's
 * local position in step with them. Sizes are worked out on demand, through the parents where a
 * side stretches. PlaceIn remembers where it put the object, so that FollowObject can take a later
 * move of the object back into the members. Parents need their place before their children, which
 * PlaceWithParents sees to when a world position is wanted at once.
 */
#include "engine/ui/RectTransform.h"

#include "engine/ui/layout/ContentFitter.h"
#include "engine/ui/layout/LayoutGroup.h"

REGISTER_COMPONENT(RectTransform);

RectTransform& RectTransform::Of(SceneObject& object) {
    RectTransform* found = object.GetComponent<RectTransform>();
    return found ? *found : object.AddComponent<RectTransform>();
}

RectTransform* RectTransform::Parent() const {
    const SceneObject* parent = Owner().Parent();
    return parent ? parent->GetComponent<RectTransform>() : nullptr;
}

Vec2 RectTransform::Size() const {
    if (anchorMin == anchorMax) return sizeDelta;
    const RectTransform* parent = Parent();
    return SizeIn(parent ? parent->Size() : Vec2(0));
}

Rect RectTransform::GetRect() const {
    const Vec2 size = Size(), corner = -pivot * size;
    return {corner.x, corner.y, size.x, size.y};
}

Rect RectTransform::RectInParent() const {
    const RectTransform* parent = Parent();
    const Vec2 size = Size(), outer = parent ? parent->Size() : Vec2(0);
    // In a parent 200 wide, anchors 0 and 1, pivot 0.5 and sizeDelta -20 give a width of 180 and a
    // left edge at 0.5 * 200 - 90 = 10.
    const Vec2 corner = (anchorMin + (anchorMax - anchorMin) * pivot) * outer + anchoredPosition - pivot * size;
    return {corner.x, corner.y, size.x, size.y};
}

void RectTransform::SetSize(const Vec2& size) { sizeDelta += size - Size(); }

void RectTransform::SetRectInParent(const Rect& rect) {
    const RectTransform* parent = Parent();
    const Vec2 outer = parent ? parent->Size() : Vec2(0);
    sizeDelta = rect.Size() - (anchorMax - anchorMin) * outer;
    anchoredPosition =
        Vec2(rect.x, rect.y) + pivot * rect.Size() - (anchorMin + (anchorMax - anchorMin) * pivot) * outer;
}

void RectTransform::Stretch() {
    anchorMin = Vec2(0);
    anchorMax = Vec2(1);
    sizeDelta = anchoredPosition = Vec2(0);
}

// --- its object's place

void RectTransform::Place() {
    const RectTransform* parent = Parent();
    PlaceIn(Owner().Parent(), parent ? parent->Size() : Vec2(0), parent ? parent->pivot : Vec2(0.5f));
}

Vec2 RectTransform::PlaceIn(const SceneObject* parent, const Vec2& parentSize, const Vec2& parentPivot) {
    // A child's local position counts from its parent's pivot, not from the lower left corner, so
    // that pivot is taken off.
    const Vec2 anchor = (anchorMin + (anchorMax - anchorMin) * pivot - parentPivot) * parentSize;
    // Has to come before _placed is overwritten, or a move made from outside would be lost.
    FollowObject(parent, anchor, parentSize);
    _placedIn = parent;
    _placedSize = SizeIn(parentSize);
    _placed = anchor + anchoredPosition;
    Owner().SetLocalPosition(Vec3(_placed, Owner().LocalPosition().z));
    return *_placedSize;
}

// Somebody moved the object since: a tween, or a new parent under which it kept its place in the world.
void RectTransform::FollowObject(const SceneObject* parent, const Vec2& anchor, const Vec2& parentSize) {
    const Vec2 stands(Owner().LocalPosition());
    if (stands == _placed) return;
    if (parent == _placedIn) {
        anchoredPosition += stands - _placed;
        return;
    }
    // Under a new parent the position is measured afresh from the new anchor, and sizeDelta takes
    // up the difference, so that the last placed size stays.
    anchoredPosition = stands - anchor;
    if (_placedSize) sizeDelta += *_placedSize - SizeIn(parentSize);
}

void RectTransform::PlaceWithParents() {
    if (RectTransform* parent = Parent()) parent->PlaceWithParents();
    // Only while a rectangle has been made since AreNew was last asked; the flag is read here, not
    // cleared.
    if (_areNew) Arrange();
    Place();
}

void RectTransform::Arrange() const {
    // The fitter goes first, since the group places children in the size that it gives.
    if (auto* fitter = Owner().GetComponent<ContentFitter>(); fitter && fitter->IsEnabled()) fitter->Arrange();
    if (auto* group = Owner().GetComponent<LayoutGroup>(); group && group->IsEnabled()) group->Arrange();
}

Vec3 RectTransform::Center() { return PointAt(Vec2(0.5f)); }

Vec3 RectTransform::PointAt(const Vec2& share) {
    PlaceWithParents();
    return TransformPoint(Owner().LocalToWorld(), Vec3((share - pivot) * Size(), 0));
}
