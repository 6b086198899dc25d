#pragma once
#include "engine/animation/Animator.h"
#include "layers/eaters/BallEaterRenderer.h"
#include "pieces/layers/looks/PieceLayerLifePart.h"

// A present that shows the next ball it wants and loses a bow for each; with the last one it bursts open.
class PresentBoxRenderer : public BallEaterRenderer {
public:
    using AnimationActions = PieceLayerBrokenRenderer::AnimationEvents;

    void SetAnimationActions(AnimationActions actions) { _animationActions = std::move(actions); }
    void InitForUi(UIType type) override;  // a bare present
    void OnDamaged(int currentHealth) override;
    void Init(PieceRenderer& pieceRenderer, const PieceValue& pieceValue, int health) override;
    void DestroyEffect() override;
    void EatBall(SceneObject& ball, Callback onEaten) override;
    void UpdateBallToEat(const PieceValue& value) override;

    FIELDS_OF(BallEaterRenderer, _eatenBallTransformAnimationData, _presentBoxMaterial, _myAnimator, _renderers,
              _limitOfRenderersThatChangeColorDependingOnPiece, _indexNumberSlotRenderer, _healthPieces)

private:
    void ChangeMaterial(Material& material);

    Link<ITransformAnimationData> _eatenBallTransformAnimationData;
    Link<Material> _presentBoxMaterial;
    Link<Animator> _myAnimator;
    std::vector<Link<Drawable>> _renderers;
    int _limitOfRenderersThatChangeColorDependingOnPiece = 1;  // the first ones
    int _indexNumberSlotRenderer = 2;
    std::vector<Link<PieceLayerLifePart>> _healthPieces;  // the first is the box itself

    int _previousPieceValue = -1;
    Color _previousTintColor{1}, _previousEmissionColor{1};
    AnimationActions _animationActions;
};
