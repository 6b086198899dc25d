#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/PieceLayerContainsPieceInside.h"

class PieceLayerIceRenderer;

// A ball frozen in a block of ice. It still falls and is pushed, but merges only once it is free.
class PieceLayerIce : public PieceLayerContainsPieceInside<PieceLayerIceDef> {
public:
    using PieceLayerContainsPieceInside::TakeDamage;
    bool TakeDamage(int damage) override;

protected:
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnInitForUi(UIType type) override;

private:
    PieceLayerIceRenderer& Renderer() const;
};
