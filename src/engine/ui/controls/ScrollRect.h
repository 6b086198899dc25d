#pragma once
#include "engine/ui/controls/Control.h"

// A window on something larger, which a finger drags and throws. The content hangs from the upper left corner.
class ScrollRect : public Control {
public:
    bool horizontal = false, vertical = true;

    RectTransform* Content() const { return _content.Get(); }

    // How far it is scrolled: {0, 0} shows the upper left of the content, {1, 1} its lower right.
    Vec2 Scrolled() const;
    void ScrollTo(const Vec2& share);
    void JumpToTop() { ScrollTo({0, 0}); }
    void CenterOn(RectTransform& child, float seconds = 0);  // as far as the ends allow
    Vec2 KeptWithinEnds(const Vec2& place) const;            // of the content: the nearest one that leaves no gap
    void StopMoving();

    void Arrange() override;
    bool WantsDrag(const Vec2& movement) const override;
    void OnPress(const Touch&) override { StopMoving(); }
    void OnDragBegin(const Touch&) override;
    void OnDrag(const Touch& touch) override;
    void OnDragEnd(const Touch&) override { _isDragged = false; }

    FIELDS_OF(Control, horizontal, vertical, (_content, "content"))

private:
    Vec2 Room() const;    // how far it can scroll to the right and down
    Vec2 Offset() const;  // how far it is scrolled
    void SetOffset(const Vec2& offset);
    void Glide(float time);

    Link<RectTransform> _content;
    Vec2 _velocity{0}, _gripped{0};  // canvas units
    Vec2 _glideFrom{0}, _glideTo{0};
    float _glideTime = 0, _glided = 0;
    bool _isDragged = false;
};
