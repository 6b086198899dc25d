/*
 * Turns the raw touches of each frame into events for began, moved, held, tapped and ended
 * fingers, and into swipes. A finger has an entry in the cache from its beginning to its end, and
 * later phases of a finger without one are ignored. Cache and events are static, so all instances
 * share them.
 */
#include "shooter/touches/TouchManager.h"

#include "engine/ui/EventSystem.h"

namespace Touches {

REGISTER_COMPONENT(TouchManager);

void TouchManager::Clean() {
    // No ended events are sent for the fingers dropped here.
    touchCache.fill(std::nullopt);
    _isMirroring = false;
}

bool TouchManager::IsPointerUsed(int finger) { return EventSystem::BeganOnInterface(finger); }

void TouchManager::LateUpdate() {
    // This covers Control pressed while the finger is already down; Begin covers the opposite
    // order.
    if (Input::WasKeyPressed("LeftControl") && touchCache[0]) AddFakeMouseTouch(touchCache[0]->position, kMirrored);
    for (const Touch& touch : Input::Touches()) {
        // The finger number is an index into the cache, which has ten slots.
        if (touch.finger < 0 || touch.finger >= MaxTouches) continue;
        Process(touch.finger, touch.phase, touch.position);
        // Began is left out because Begin has already added the second finger. On a screen of 1080
        // by 1920, a finger at (100, 200) puts it at (980, 1720).
        if (touch.finger == 0 && _isMirroring && touch.phase != TouchPhase::Began)
            Process(kMirrored, touch.phase, Mirrored(touch.position));
    }
    ProcessKeyboard();
}

// A finger that came down on the interface isn't followed.
void TouchManager::Process(int finger, TouchPhase phase, const Vec2& position) {
    if (phase == TouchPhase::Began) return Begin(finger, position);
    if (!touchCache[finger]) return;
    TouchInfo info = *touchCache[finger];
    info.UpdatePosition(position);
    if (phase == TouchPhase::Ended || phase == TouchPhase::Canceled) return End(info);
    // A finger that moves but is still, or again, close to where it came down counts as held, so
    // slight trembling raises neither a move nor a swipe.
    phase == TouchPhase::Moved && !info.IsStationary() ? Move(info) : Hold(info);
}

void TouchManager::Begin(int finger, const Vec2& position) {
    if (IsPointerUsed(finger)) return;
    const TouchInfo info(finger, position);
    touchCache[finger] = info;
    TouchBeganEvent.Emit(info);
    if (finger == 0 && Input::IsKeyHeld("LeftControl")) AddFakeMouseTouch(position, kMirrored);
}

void TouchManager::Move(TouchInfo info) {
    info.phase = TouchPhase::Moved;
    touchCache[info.id] = info;
    TouchMoveEvent.Emit(info);
    RaiseGesture(info.GetTouchMoveDirection());
}

void TouchManager::Hold(TouchInfo info) {
    info.phase = TouchPhase::Stationary;
    touchCache[info.id] = info;
    TouchHoldEvent.Emit(info);
}

void TouchManager::End(TouchInfo info) {
    info.phase = TouchPhase::Ended;
    touchCache[info.id].reset();
    if (info.id == kMirrored) _isMirroring = false;
    // Time plays no part: a finger lifted where it came down is a tap however long it was held.
    if (info.IsTap()) TouchTapEvent.Emit();
    TouchEndedEvent.Emit(info);
}

void TouchManager::AddFakeMouseTouch(const Vec2& inputPosition, int id) {
    const TouchInfo info(id, Mirrored(inputPosition));
    touchCache[id] = info;
    _isMirroring = id == kMirrored;
    TouchBeganEvent.Emit(info);
    TouchMoveEvent.Emit(info);
    TouchEndedEvent.Emit(info);
}

void TouchManager::ProcessKeyboard() {
    // The order must match TouchMoveDirection, as the index is cast to it.
    constexpr std::string_view arrowKeycodes[] = {"UpArrow", "RightArrow", "DownArrow", "LeftArrow"};
    for (int direction = 0; direction < 4; ++direction)
        if (Input::WasKeyPressed(arrowKeycodes[direction])) RaiseGesture(TouchInfo::TouchMoveDirection(direction));
}

void TouchManager::RaiseGesture(TouchInfo::TouchMoveDirection direction) {
    // In the order of the enum as well; OTHER is 4, one past the end, and must not be used as an
    // index.
    static Subject<>* const moveGestures[] = {&MoveUpEvent, &MoveRightEvent, &MoveDownEvent, &MoveLeftEvent};
    if (direction != TouchInfo::OTHER) moveGestures[direction]->Emit();
}

}  // namespace Touches
