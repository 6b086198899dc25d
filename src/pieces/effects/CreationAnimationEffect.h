#pragma once
#include "engine/tasks/Routine.h"
#include "pieces/effects/AfterMergeAnimationHandler.h"

class CameraImpulseSource;
class MergePieceData;
class ParticlesManager;
class Piece;

// The birth of a ball out of a merge: it pops up, spins its number upright and bursts with sparks; a long chain lets
// the camera tremble.
class CreationAnimationEffect {
public:
    CreationAnimationEffect(Piece& piece, AnimatorWrapper& animatorWrapper, CameraImpulseSource* cameraImpulseSource);

    void Play(int chainReactionStep);

    // Run beside it, on the component that is given.
    Routine CreateRotationRoutine(Component& host, Vec3 rotationAxis);
    Routine CreationScaleRoutine(Component& host, Vec3 targetScale);

private:
    void CreationExplosion();
    void CreationRotationFinished() { _rotating = false; }
    void AnimationEnds();
    void Rotate(const Vec3& axis, float degrees);

    CameraImpulseSource* _cameraImpulseSource;
    ParticlesManager* _particlesManager;
    const MergePieceData& _mergePieceData;
    AfterMergeAnimationHandler _afterMergeHandler;
    Piece& _piece;
    int _currentChainReactionStep = 0;
    bool _rotating = false;
};
