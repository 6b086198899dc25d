/*
 * Gathers what fingers and keys do between frames and turns it into a state that holds still for
 * one frame. Press, Move, Release and Cancel only add to a queue; Sample clears away the last
 * frame, then takes in as much of the queue as one frame may show and leaves the rest. Keys and
 * text are gathered in a second set of buffers that Sample swaps in. All of it lives in one shared
 * object, which the readers look at directly.
 */
#include "engine/input/Input.h"

#include <algorithm>

namespace {
struct Happening {
    int finger;
    TouchPhase phase;
    Vec2 position;
};

struct Hands {
    std::vector<Touch> touches;
    std::vector<Happening> happenings;
    int pointer = -1;  // the finger that went down first
    Vec2 pointerPosition{0};
    bool wasPressed = false, wasReleased = false;

    std::vector<std::string> held, pressed, pressedSince;
    std::string typed, typedSince;

    Vec2 screen{1080, 1920};
    float dpi = 160;
};
Hands hands;

bool IsOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }

Touch* FindTouch(int finger) {
    const auto found = std::ranges::find(hands.touches, finger, &Touch::finger);
    return found == hands.touches.end() ? nullptr : &*found;
}

void Begin(const Happening& happening) {
    hands.touches.push_back({happening.finger, TouchPhase::Began, happening.position, Vec2(0)});
    // Only a finger that finds the list empty becomes the pointer, and touches that ended in this
    // frame still count. When the pointer lifts, fingers that stay down don't inherit it.
    if (hands.touches.size() > 1) return;
    hands.pointer = happening.finger;
    hands.pointerPosition = happening.position;
    hands.wasPressed = true;
}

// Several moves in one frame add up: from 10 to 14 to 20 gives a delta of 10. A touch that began
// in this frame keeps showing Began, even if it has moved since.
void Follow(Touch& touch, const Vec2& position) {
    touch.delta += position - touch.position;
    touch.position = position;
    if (touch.phase == TouchPhase::Stationary && touch.delta != Vec2(0)) touch.phase = TouchPhase::Moved;
    if (touch.finger == hands.pointer) hands.pointerPosition = position;
}

void Finish(Touch& touch, TouchPhase phase) {
    touch.phase = phase;
    if (touch.finger != hands.pointer) return;
    hands.pointer = -1;
    // A canceled pointer is gone without counting as released.
    hands.wasReleased = phase == TouchPhase::Ended;
}

bool IsAnyLifted() { return std::ranges::count(hands.touches, TouchPhase::Ended, &Touch::phase) > 0; }

// A finger shows one beginning or one end a frame; false for what has to wait until the next. Fingers are lifted one
// after the other: of two buttons that are tapped at once the first may take the second one away.
bool TakeIn(const Happening& happening) {
    Touch* touch = FindTouch(happening.finger);
    if (happening.phase == TouchPhase::Began) {
        if (!touch) {
            Begin(happening);
            return true;
        }
        // The finger is pressed again though its end was never told. Its old touch is canceled
        // first and the new press waits: two presses in a row show Began, then Canceled, then
        // Began, over three frames.
        if (!IsOver(*touch) && touch->phase != TouchPhase::Began) Finish(*touch, TouchPhase::Canceled);
        return false;
    }
    // Whatever comes for a finger that isn't down has nothing to act on, so it is used up here
    // instead of waiting forever.
    if (!touch || IsOver(*touch)) {
        if (!touch && happening.phase == TouchPhase::Moved && hands.touches.empty())
            hands.pointerPosition = happening.position;  // a mouse without a button held
        return true;
    }
    if (happening.phase == TouchPhase::Moved) {
        Follow(*touch, happening.position);
        return true;
    }
    // A tap that fits between two samples shows Began now and its end in the next frame. A cancel
    // waits for its own beginning too, but not for the lifting of other fingers.
    if (touch->phase == TouchPhase::Began || (happening.phase == TouchPhase::Ended && IsAnyLifted())) return false;
    Finish(*touch, happening.phase);
    return true;
}

void TakeInAll() {
    static std::vector<int> waiting;  // fingers whose later happenings wait as well
    waiting.clear();
    // Goes through the queue in order. Once something of a finger has to wait, all that follows
    // from it waits too, or a move could overtake its press; other fingers go on.
    std::erase_if(hands.happenings, [](const Happening& happening) {
        if (std::ranges::count(waiting, happening.finger)) return false;
        if (TakeIn(happening)) return true;
        waiting.push_back(happening.finger);
        return false;
    });
}
}  // namespace

const std::vector<Touch>& Input::Touches() { return hands.touches; }
bool Input::WasPointerPressed() { return hands.wasPressed; }
bool Input::WasPointerReleased() { return hands.wasReleased; }
Vec2 Input::PointerPosition() { return hands.pointerPosition; }

bool Input::WasKeyPressed(std::string_view key) { return std::ranges::count(hands.pressed, key) > 0; }
// A key that went down and up between two samples is no longer held, but counts as held for the
// frame that shows its press.
bool Input::IsKeyHeld(std::string_view key) { return std::ranges::count(hands.held, key) > 0 || WasKeyPressed(key); }
std::string_view Input::TypedText() { return hands.typed; }

Vec2 Input::ScreenSize() { return hands.screen; }
float Input::Dpi() { return hands.dpi; }

void Input::Press(int finger, const Vec2& position) {
    hands.happenings.push_back({finger, TouchPhase::Began, position});
}
void Input::Move(int finger, const Vec2& position) {
    hands.happenings.push_back({finger, TouchPhase::Moved, position});
}
void Input::Release(int finger) { hands.happenings.push_back({finger, TouchPhase::Ended, Vec2(0)}); }
void Input::Cancel(int finger) { hands.happenings.push_back({finger, TouchPhase::Canceled, Vec2(0)}); }

void Input::CancelAll() {
    for (const Touch& touch : hands.touches) Cancel(touch.finger);
    // Presses still in the queue may have no touch yet, so they get a cancel of their own. The
    // count is taken beforehand because Cancel appends to the list that is walked here.
    for (std::size_t i = 0, count = hands.happenings.size(); i < count; ++i)
        if (hands.happenings[i].phase == TouchPhase::Began) Cancel(hands.happenings[i].finger);
}

void Input::SetKey(std::string_view key, bool isDown) {
    const bool wasDown = std::ranges::count(hands.held, key) > 0;
    // A key that repeats while it is down stops here, so it counts as pressed once.
    if (isDown == wasDown) return;
    if (!isDown) {
        std::erase(hands.held, key);
        return;
    }
    hands.held.emplace_back(key);
    hands.pressedSince.emplace_back(key);
}

void Input::Type(std::string_view text) { hands.typedSince += text; }

void Input::SetScreen(const Vec2& size, float dpi) {
    // Neither side gets smaller than one pixel, whatever the window reports.
    hands.screen = glm::max(size, Vec2(1));
    hands.dpi = dpi > 0 ? dpi : 160;
}

void Input::Sample() {
    hands.wasPressed = hands.wasReleased = false;
    // Ended touches were kept for the frame that showed their end. They have to go before the
    // phases are reset, or they would come back as Stationary.
    std::erase_if(hands.touches, IsOver);
    for (Touch& touch : hands.touches) {
        touch.phase = TouchPhase::Stationary;
        touch.delta = Vec2(0);
    }
    TakeInAll();

    hands.pressed.swap(hands.pressedSince);
    hands.pressedSince.clear();
    hands.typed.swap(hands.typedSince);
    hands.typedSince.clear();
}

// Drops queued happenings and held keys as well, and sets the screen back to its defaults until
// SetScreen is called again.
void Input::Reset() { hands = {}; }
