#pragma once
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/PieceLayerContainsPieceInside.h"
#include "layers/blockers/PieceLayerIceRenderer.h"

// A ball frozen in a block of ice. It still falls and is pushed, but merges only once it is free.
class PieceLayerIce : public PieceLayerContainsPieceInside<PieceLayerIceDef, PieceLayerIceRenderer> {
protected:
    std::string_view SoundOfDamage(int healthLeft) const override;
};
