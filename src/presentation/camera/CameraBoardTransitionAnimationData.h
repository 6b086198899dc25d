#pragma once
#include "engine/animation/AnimationCurve.h"

// How the camera goes from one room of a level to the next: it draws back, travels, and comes close again.
struct CameraBoardTransitionAnimationData {
    float ZoomFoVOffset() const { return _zoomFoVOffset; }
    float ZoomAnimationTime() const { return _zoomAnimationTime; }
    float ZoomToMovementWaitTime() const { return _zoomToMovementWaitTime; }
    const AnimationCurve& ZoomAnimationCurve() const { return _zoomAnimationCurve; }
    float MovementAniamtionTime() const { return _movementAniamtionTime; }
    const AnimationCurve& MovementAnimationCurve() const { return _movementAnimationCurve; }

    FIELDS(_zoomFoVOffset, _zoomAnimationTime, _zoomToMovementWaitTime, _zoomAnimationCurve, _movementAniamtionTime,
           _movementAnimationCurve)

private:
    float _zoomFoVOffset = 5, _zoomAnimationTime = 0.3f, _zoomToMovementWaitTime = 0.3f;
    AnimationCurve _zoomAnimationCurve = Ease::InOutQuad;
    float _movementAniamtionTime = 1;
    AnimationCurve _movementAnimationCurve = Ease::InOutCubic;
};
