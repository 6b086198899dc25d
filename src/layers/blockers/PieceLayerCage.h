#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/PieceLayerCageRenderer.h"
#include "layers/blockers/PieceLayerContainsPieceInside.h"

// A ball locked in a cage, which hangs where the level put it.
class PieceLayerCage : public PieceLayerContainsPieceInside<PieceLayerCageDef, PieceLayerCageRenderer> {
protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
    void OnEnableLayer() override;
};
