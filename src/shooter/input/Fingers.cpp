#include "shooter/input/Fingers.h"

#include "engine/base/Clock.h"

static bool IsDown(const Touch& touch) {
    return touch.phase != TouchPhase::Ended && touch.phase != TouchPhase::Canceled;
}

// One that has just come down is new, even if it was known from before a pause.
static bool GoesOn(const Touch& touch) { return IsDown(touch) && touch.phase != TouchPhase::Began; }

const std::vector<Finger>& Fingers::Update(float memory) {
    const std::vector<Touch>& touches = Input::Touches();
    std::erase_if(_fingers, [&touches](const Finger& finger) {
        return std::ranges::none_of(
            touches, [&finger](const Touch& touch) { return touch.finger == finger.index && GoesOn(touch); });
    });
    for (const Touch& touch : touches)
        if (IsDown(touch)) Follow(touch, memory);
    return _fingers;
}

void Fingers::Follow(const Touch& touch, float memory) {
    auto finger = std::ranges::find(_fingers, touch.finger, &Finger::index);
    if (finger == _fingers.end())
        finger = _fingers.insert(finger, {.index = touch.finger});
    else
        finger->age += Clock::UnscaledDelta();
    finger->screenPosition = touch.position;
    std::erase_if(finger->snapshots, [&](const Finger::Snapshot& s) { return finger->age - s.age >= memory; });
    finger->snapshots.push_back({touch.position, finger->age});
}
