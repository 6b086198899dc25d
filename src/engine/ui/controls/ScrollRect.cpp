/*
 * Scrolls content by changing its anchoredPosition, with all reckoning done in offsets that grow
 * to the right and down. A finger's drag sets the offset directly and leaves a velocity behind;
 * once it lets go, Arrange carries the throw on, slows it and pulls the content back from beyond
 * its ends. CenterOn may start a timed glide instead, which goes before the throw. StopMoving ends
 * both, so it comes before any new movement is set up.
 */
#include "engine/ui/controls/ScrollRect.h"

#include "engine/animation/Ease.h"
#include "engine/base/Guard.h"
#include "engine/ui/Interface.h"

REGISTER_COMPONENT(ScrollRect);

namespace {
constexpr float kSlowing = 4;      // the share of its speed that it loses in a second, as an exponent
constexpr float kStill = 10;       // canvas units a second
constexpr float kPullBack = 12;    // how fast it returns from beyond its ends
constexpr float kStretch = 0.35f;  // how much of a finger's way counts there
}  // namespace

// --- where it stands; to the right and down is positive

Vec2 ScrollRect::Room() const { return _content ? glm::max(_content->Size() - Area().Size(), Vec2(0)) : Vec2(0); }

Vec2 ScrollRect::Offset() const {
    const Rect content = _content->RectInParent();
    const RectTransform* window = _content->Parent();
    // With a window 400 high and content 1000 high, a content top at 400 gives 0 and a top at 1000
    // gives 600, which is all of Room.
    return {-content.x, content.Top() - (window ? window->Size().y : 0)};
}

void ScrollRect::SetOffset(const Vec2& offset) {
    const Vec2 before = Offset();
    if (offset == before) return;
    // A larger offset moves the content left but up, hence the opposite signs. Adding only the
    // difference makes this work for any anchors and pivot.
    _content->anchoredPosition += Vec2(before.x - offset.x, offset.y - before.y);
}

Vec2 ScrollRect::Scrolled() const {
    const Vec2 room = Room(), offset = _content ? Offset() : Vec2(0);
    // No room on an axis gives 0 instead of a division by zero, and content pulled beyond an end
    // still reports 0 or 1.
    return {room.x > 0 ? Clamp01(offset.x / room.x) : 0, room.y > 0 ? Clamp01(offset.y / room.y) : 0};
}

void ScrollRect::ScrollTo(const Vec2& share) {
    if (!_content) return;
    StopMoving();
    SetOffset(Room() * share);
}

void ScrollRect::CenterOn(RectTransform& child, float seconds) {
    if (!_content) return;
    StopMoving();
    const Vec3 center = TransformPoint(_content->Owner().WorldToLocal(), child.Center());
    const Rect content = _content->GetRect();
    const Vec2 fromCorner(center.x - content.x, content.Top() - center.y);
    // Puts the child's centre in the middle of the window: 700 down in content 1000 high, with a
    // window of 400, gives 500; 950 down would give 750 and is held at 600.
    const Vec2 wanted = glm::clamp(fromCorner - Area().Size() / 2.f, Vec2(0), Room());
    if (seconds <= 0) return SetOffset(wanted);
    _glideFrom = Offset();
    _glideTo = wanted;
    _glideTime = seconds;
    _glided = 0;
}

Vec2 ScrollRect::KeptWithinEnds(const Vec2& place) const {
    // Takes an anchoredPosition, turns it into an offset to clamp it, and turns it back; the
    // content itself doesn't move. It needs content.
    const Vec2 way = place - _content->anchoredPosition, offset = Offset();
    const Vec2 kept = glm::clamp(offset + Vec2(-way.x, way.y), Vec2(0), Room());
    return _content->anchoredPosition + Vec2(offset.x - kept.x, kept.y - offset.y);
}

void ScrollRect::StopMoving() {
    _velocity = Vec2(0);
    _glideTime = 0;
}

// --- fingers

bool ScrollRect::WantsDrag(const Vec2& movement) const {
    if (!_content) return false;
    // The stronger direction decides, a tie counting as vertical. A refusal leaves the drag to a
    // receiver further out.
    return std::abs(movement.x) > std::abs(movement.y) ? horizontal : vertical;
}

void ScrollRect::OnDragBegin(const Touch& touch) {
    StopMoving();
    _isDragged = true;
    // Measured in the window's own rectangle, which stays put while the content moves.
    _gripped = Interface::ScreenToPoint(touch.position, Area());
}

void ScrollRect::OnDrag(const Touch& touch) {
    if (!interactable) return;
    const Vec2 now = Interface::ScreenToPoint(touch.position, Area());
    // The flags multiply as 0 or 1, so a locked axis gets no movement.
    Vec2 way = Vec2(_gripped.x - now.x, now.y - _gripped.y) * Vec2(horizontal, vertical);
    _gripped = now;
    const Vec2 offset = Offset(), room = Room();
    for (int axis = 0; axis < 2; ++axis)
        if (offset[axis] < 0 || offset[axis] > room[axis]) way[axis] *= kStretch;
    SetOffset(offset + way);
    // Averaging with the earlier speed evens out jerky frames: from rest, 10 units in 0.02 seconds
    // give 250, not 500. A frame without time is left out, as it would divide by zero.
    if (Clock::UnscaledDelta() > 0) _velocity = Lerp(_velocity, way / Clock::UnscaledDelta(), 0.5f);
}

// --- moving on by itself

void ScrollRect::Arrange() {
    if (!_content || _isDragged || !IsLive()) return;
    const float time = Clock::UnscaledDelta();
    if (_glideTime > 0) return Glide(time);
    const Vec2 offset = Offset(), ends = glm::clamp(offset, Vec2(0), Room());
    if (_velocity == Vec2(0) && offset == ends) return;

    Vec2 next = offset + _velocity * time;
    // The exponent makes the slowing independent of the frame rate; about 2% of the speed is left
    // after a second.
    _velocity *= std::exp(-kSlowing * time);
    if (glm::length(_velocity) < kStill) _velocity = Vec2(0);
    for (int axis = 0; axis < 2; ++axis) {
        if (offset[axis] == ends[axis]) continue;
        // Beyond an end the pull replaces the throw. From -100, a frame of 0.05 seconds leads to
        // about -55; the last half unit is skipped, since the curve alone would never arrive.
        _velocity[axis] = 0;
        next[axis] = Lerp(offset[axis], ends[axis], 1 - std::exp(-kPullBack * time));
        if (std::abs(next[axis] - ends[axis]) < 0.5f) next[axis] = ends[axis];
    }
    SetOffset(next);
}

void ScrollRect::Glide(float time) {
    // Capped so that the last step lands exactly on _glideTo; Arrange calls this only while
    // _glideTime is above 0.
    _glided = std::min(_glided + time, _glideTime);
    SetOffset(Lerp(_glideFrom, _glideTo, Eased(Ease::InOutQuad, _glided / _glideTime)));
    if (_glided >= _glideTime) _glideTime = 0;
}
