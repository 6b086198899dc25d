#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/balls/BallDefs.h"
#include "layers/balls/PieceLayerGlowRenderer.h"
#include "pieces/layers/PieceLayer.h"

class PieceLayerGoalRenderer : public PieceLayerGlowRenderer {};

// A ball that the player collects, by merging it or with a power-up that reaches it.
class PieceLayerGoal : public PieceLayerOf<PieceLayerGoalDef> {
public:
    void CollectedLayer();
    void ApplyFruitsReSkin();

    FIELDS_OF(PieceLayer, _collider, _fruitsTintColors, _fruitsSpecularColors, _fruitsEmissionColors)

protected:
    void RegisterTriggers() override;
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnInitForUi(UIType type) override;

private:
    PieceLayerGoalRenderer& Renderer() const;

    Link<Collider> _collider;
    std::vector<Color> _fruitsTintColors, _fruitsSpecularColors, _fruitsEmissionColors;  // by number
};
