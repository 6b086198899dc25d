#pragma once
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

// Decides who gets a touch: what is drawn last has it first. What the interface leaves through goes to the colliders
// behind it, as the cameras show them.
class EventSystem {
public:
    // What takes the touches at a point of the screen; none where the interface leaves them through.
    static SceneObject* Under(const Vec2& screen);
    // The nearest collider that the topmost camera shows there, also behind the interface.
    static SceneObject* InScene(const Vec2& screen);
    static Component* ReceiverOf(SceneObject& touched);  // the nearest from there outwards
    static bool IsOverInterface(const Vec2& screen) { return IsBlocked() || Under(screen); }
    // Whether this finger went down on the interface; also in the frame in which it ends.
    static bool BeganOnInterface(int finger);

    // Nothing gets touches while at least one blocker is held.
    class Blocker {
    public:
        Blocker() { ++_blockers; }
        ~Blocker() { --_blockers; }
        Blocker(const Blocker&) = delete;
        Blocker& operator=(const Blocker&) = delete;
    };
    static bool IsBlocked() { return _blockers > 0; }

    // --- for the frame loop
    static void HandleTouches();  // after Input::Sample
    static void Reset();

private:
    static inline int _blockers = 0;
};
