#pragma once
#include "engine/scene/SceneObject.h"

// The rectangle of something in the interface, held to its parent's rectangle: by one point of it, or by its sides. It
// keeps its object in place, also while that is hidden. Who moves the object directly moves the rectangle.
class RectTransform final : public Component {
public:
    // Shares of the parent's rectangle, from its lower left. Where the two differ, it stretches with the parent.
    Vec2 anchorMin{0.5f}, anchorMax{0.5f};
    Vec2 pivot{0.5f};          // its own point that stands at the object's place
    Vec2 sizeDelta{100};       // its size, beyond what the anchors span
    Vec2 anchoredPosition{0};  // of the pivot, from the anchors

    Vec2 Size() const;
    Rect GetRect() const;       // around the pivot: in the object's own space
    Rect RectInParent() const;  // from the parent's lower left
    void SetSize(const Vec2& size);
    void SetRectInParent(const Rect& rect);
    void Stretch();  // over the whole parent

    // In the world, right at any moment, also of what was just made in a list.
    Vec3 Center();
    Vec3 PointAt(const Vec2& share);  // {0, 0} is the lower left corner, {1, 1} the upper right one

    RectTransform* Parent() const;
    static RectTransform& Of(SceneObject& object);  // adds one if there is none

    // Moves the object to where the members say. It happens before each drawing; call it to have it at once.
    void Place();

    // --- for the interface
    RectTransform() { _areNew = true; }
    Vec2 PlaceIn(const SceneObject* parent, const Vec2& parentSize, const Vec2& parentPivot);  // its size there
    static bool AreNew() { return std::exchange(_areNew, false); }  // since it was last asked

    FIELDS(anchorMin, anchorMax, pivot, sizeDelta, anchoredPosition, _placed)

protected:
    void Awake() override { Place(); }

private:
    void FollowObject(const SceneObject* parent, const Vec2& anchor, const Vec2& parentSize);
    void PlaceWithParents();
    void Arrange() const;
    Vec2 SizeIn(const Vec2& parentSize) const { return sizeDelta + (anchorMax - anchorMin) * parentSize; }

    Vec2 _placed{0};  // where it last put its object; copied, so that a copy notices where it was put
    std::optional<Vec2> _placedSize;
    const SceneObject* _placedIn = nullptr;  // compared, never used
    static inline bool _areNew = false;
};
