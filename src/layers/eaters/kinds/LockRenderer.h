#pragma once
#include "engine/animation/Animator.h"
#include "layers/eaters/BallEaterRenderer.h"

// A padlock, with the ball in it that opens it.
class LockRenderer : public BallEaterRenderer {
public:
    void Init(PieceRenderer& pieceRenderer, const PieceValue& pieceValue, int health) override;
    void DestroyEffect() override;
    void EatBall(SceneObject& ball, Callback onEaten) override;
    void UpdateBallToEat(const PieceValue& value) override;

    FIELDS_OF(BallEaterRenderer, _brokenLockTemplate, _eatenBallTransformAnimationData, _animator)

private:
    Link<SceneObject> _brokenLockTemplate;
    Link<ITransformAnimationData> _eatenBallTransformAnimationData;
    Link<Animator> _animator;
    PieceRenderer* _pieceRenderer = nullptr;
};
