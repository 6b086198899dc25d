#pragma once
#include "engine/input/Input.h"

// A component that fingers can press: part of the interface, or of something in the scene with a collider.
class TouchReceiver {
public:
    virtual ~TouchReceiver() = default;

    virtual bool IsInteractable() const { return true; }  // else it takes the touch and does nothing
    virtual void OnPress(const Touch&) {}
    virtual void OnRelease(const Touch&) {}  // lifted anywhere, or taken over by a drag
    virtual void OnClick() {}                // pressed and lifted on the same thing

    // A finger that moves on may become a drag: of the first one from the inside out that wants it.
    virtual bool WantsDrag(const Vec2& movement) const { return false; }
    virtual void OnDragBegin(const Touch&) {}
    virtual void OnDrag(const Touch&) {}
    virtual void OnDragEnd(const Touch&) {}
};
