#pragma once
#include <functional>

#include "engine/animation/AnimationCurve.h"
#include "engine/tasks/Routine.h"

class AnimatorWrapper;
class Piece;

// A piece that flies to its partner.
class MoveAndRotateEffect {
public:
    MoveAndRotateEffect(Piece& piece, AnimatorWrapper& animatorWrapper)
        : _animatorWrapper(animatorWrapper), _piece(piece) {}

    void Play();

    // On the component that is given.
    Routine MoveAndRotateRoutine(Component& host, Vec3 mergePosition, Quat mergeRotation, float timeToMerge,
                                 AnimationCurve curve, std::function<void()> callback);

private:
    AnimatorWrapper& _animatorWrapper;
    Piece& _piece;
};
