#include "city/people/CitizenLook.h"

#include "core/util/ListExtensions.h"

REGISTER_COMPONENT(CitizenLook);

void CitizenLook::Awake() { _pictures = &ListExtensions::GetRandomElementForNotEmptyList(_looks); }

// Pictures look to the left. The city is always seen from the same side.
void CitizenLook::LateUpdate() {
    constexpr float kTurned = 0.15f;  // who walks almost towards the player stays as he is
    if (_taken != pose) Take(pose);
    const Vec3 way = Owner().Parent()->LocalRotation() * Vec3(0, 0, 1);
    const float toTheRight = way.x + way.z;
    if (std::abs(toTheRight) > kTurned) _body->isMirrored = toTheRight > 0;
}

void CitizenLook::Take(Poses newPose) {
    _taken = newPose;
    const auto picture = [&] {
        switch (newPose) {
            case Poses::Walking: return _pictures->walking;
            case Poses::Passing: return _pictures->passing ? _pictures->passing : _pictures->walking;
            case Poses::Running: return _pictures->running;
            case Poses::Wheeling: return _pictures->wheeling;
            default: return _pictures->standing;
        }
    }();
    _body->SetSprite(picture ? picture.Get() : _pictures->standing.Get());
    if (newPose == Poses::Greeting) _greeting->SetSprite(ListExtensions::GetRandomObject(_greetings).Get());
}
