#pragma once
#include "engine/tasks/Routine.h"
#include "pieces/effects/AfterMergeAnimationHandler.h"

class ParticlesManager;
class Piece;

// A power-up that spins in smoke before it goes off.
class PowerupActivationEffect {
public:
    PowerupActivationEffect(Piece& piece, AnimatorWrapper& animatorWrapper);

    void Play(std::function<void()> callback);
    void EndRotation() { _rotating = false; }
    Routine RotationRoutine(Component& host, Quat fromRotation, Vec3 axis);  // on the component that is given
    void GenerateSmokeFx();

private:
    AfterMergeAnimationHandler _afterMergeHandler;
    Piece& _piece;
    bool _rotating = false;
    ParticlesManager* _particlesManager;
};
