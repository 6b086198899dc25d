#pragma once
#include "pieces/layers/definitions/PieceLayerDef.h"

// A ball that does something when it is merged or hit.
class PieceLayerPowerupDef : public PieceLayerDef {
public:
    bool IsMergeable() const override { return true; }
};
