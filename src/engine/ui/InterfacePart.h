#pragma once
#include "engine/ui/RectTransform.h"

class Canvas;

// What an object of the interface hands down to everything below it.
struct Surroundings {
    Canvas* canvas = nullptr;
    Color tint;  // darker, and more transparent
    std::optional<Mat4> squash;
    int clip = -1;  // of the canvas
    bool canvasTakesTouches = true, groupTakesTouches = true;
};

// Something that a canvas shows, that a finger can touch, or that arranges others.
class InterfacePart : public Component {
public:
    RectTransform& Area() const { return RectTransform::Of(Owner()); }

    // How large it would like to be; negative where it doesn't mind.
    virtual Vec2 PreferredSize() const { return Vec2(-1); }

    // --- called for each visible object of a canvas, once a frame, parents first
    virtual void Arrange() {}                         // sizes itself or places its children; also while hidden
    virtual bool GivesSize() const { return false; }  // arranges before those that place children in that size
    virtual void Surround(Surroundings&) {}           // changes what it and everything below it stand in
    virtual bool IsListed() const { return false; }   // wants to be drawn or touched
    virtual void Draw(const Mat4& place, const Rect& rect, const Color& tint) {}
    virtual Rect Hides(const Rect& rect, const Color& tint) const { return {}; }  // where nothing behind it is seen
    virtual bool TakesTouches() const { return false; }

    FIELDS()
};
