#pragma once
#include "layers/eaters/BallEaterRenderer.h"
#include "layers/eaters/kinds/PigAnimationController.h"

// A hungry pig; its hat is the ball that it wants.
class PigRenderer : public BallEaterRenderer {
public:
    void InitForUi(UIType type) override;
    void ResetFromUi() override;
    void Init(PieceRenderer& pieceRenderer, const PieceValue& pieceValue, int health) override;
    void DestroyEffect() override;
    void EatBall(SceneObject& ball, Callback onEaten) override;
    void UpdateBallToEat(const PieceValue& value) override;
    void SetHit();
    Vec3 HatPosition() const { return _hatRenderer->Owner().Position(); }

    FIELDS_OF(BallEaterRenderer, _pigAnimationController, _hatRenderer, _uiScale, _eatenBallAnimationData, _farewellFX)

private:
    Link<PigAnimationController> _pigAnimationController;
    Link<Drawable> _hatRenderer;
    Vec3 _uiScale{1};
    Link<ITransformAnimationData> _eatenBallAnimationData;
    Link<SceneObject> _farewellFX;
    Color _crumbs{1};  // of the next ball
};
