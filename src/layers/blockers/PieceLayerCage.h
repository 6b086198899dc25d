#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/PieceLayerContainsPieceInside.h"

class PieceLayerCageRenderer;

// A ball locked in a cage, which hangs where the level put it.
class PieceLayerCage : public PieceLayerContainsPieceInside<PieceLayerCageDef> {
public:
    using PieceLayerContainsPieceInside::TakeDamage;
    bool TakeDamage(int damage) override;

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnInitForUi(UIType type) override;

private:
    PieceLayerCageRenderer& Renderer() const;
};
