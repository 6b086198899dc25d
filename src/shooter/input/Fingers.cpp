#include "shooter/input/Fingers.h"

#include "engine/base/Clock.h"

void Fingers::Update(float memory) {
    const std::vector<Touch>& touches = Input::Touches();
    const auto touchOf = [&touches](const Finger& finger) {
        return std::ranges::find_if(touches, [&finger](const Touch& touch) {
            return touch.finger == finger.index && touch.phase != TouchPhase::Ended &&
                   touch.phase != TouchPhase::Canceled;
        });
    };
    for (std::size_t i = 0; i < _fingers.size();) {
        if (touchOf(_fingers[i]) != touches.end()) {
            ++i;
            continue;
        }
        const Finger lifted = std::move(_fingers[i]);
        _fingers.erase(_fingers.begin() + i);
        onFingerUp(lifted);
    }

    for (const Touch& touch : touches) {
        if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) continue;
        auto finger = std::ranges::find(_fingers, touch.finger, &Finger::index);
        if (finger == _fingers.end()) {
            _fingers.push_back({.index = touch.finger});
            finger = _fingers.end() - 1;
        } else {
            finger->age += Clock::UnscaledDelta();
        }
        finger->screenPosition = touch.position;
        std::erase_if(finger->snapshots, [&](const Finger::Snapshot& s) { return finger->age - s.age >= memory; });
        finger->snapshots.push_back({touch.position, finger->age});
        onSet(*finger);
    }
}
