#pragma once
#include "pieces/layers/looks/PieceLayerBrokenRenderer.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// How a rock looks. It breaks with every hit, whatever is left of it.
class PieceLayerRockRenderer : public PieceLayerRenderer {
public:
    int HealthPiecesCount() const { return _brokenRendererTemplate->HealthPiecesCount(); }
    void Hit(float size) { _brokenRendererTemplate->CreateEffect(Owner(), size); }

    FIELDS_OF(PieceLayerRenderer, _brokenRendererTemplate)

private:
    Link<PieceLayerBrokenRenderer> _brokenRendererTemplate;
};
