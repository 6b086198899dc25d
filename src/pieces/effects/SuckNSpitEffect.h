#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"

class Piece;

// A piece that flies into a portal or out of it, and shrinks or grows on the way.
class SuckNSpitEffect {
public:
    explicit SuckNSpitEffect(Piece& piece) : _piece(piece) {}

    // On the component that is given. A wait comes after the way.
    Routine SuckOrSpit(Component& host, Vec3 targetPos, Vec3 targetScale, float timeToAnim, float waitTimeBeforeSpit,
                       AnimationCurve animationCurve, std::function<void()> animationFinishCallback);

private:
    Piece& _piece;
};
