#pragma once
#include "layers/eaters/PieceLayerBallEaterBase.h"
#include "layers/eaters/kinds/PresentBoxRenderer.h"

// A present: once it has had all its balls, it opens and turns some pieces of the board into power-ups.
class PieceLayerPresentBox : public PieceLayerBallEaterBase<PieceLayerPresentBoxDef> {
public:
    ::PresentBoxRenderer& PresentBoxRenderer() const { return static_cast<::PresentBoxRenderer&>(BallEaterRenderer()); }
    void SetAnimationActions(::PresentBoxRenderer::AnimationActions actions) {
        PresentBoxRenderer().SetAnimationActions(std::move(actions));
    }
    bool UsePieceDefWhenBeingaGoalProjectile() const override { return true; }

    FIELDS_OF(PieceLayerBallEaterBase)
};
