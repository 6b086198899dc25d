/*
 * Passes the star calls of a goal ball on to the helper that animates it. Init has to come before
 * them: it gives the helper its owner, without which no animation starts, and sets its count to
 * zero.
 */
#pragma once
#include "layers/balls/PieceAffectedByStarRendererHelper.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// How a ball to be collected looks.
class PieceLayerGoalRenderer : public PieceLayerRenderer {
public:
    void Init() { _pieceAffectedByStarRendererHelper.Init(Owner(), Renderer()); }
    void DeInit() { _pieceAffectedByStarRendererHelper.DeInit(); }
    void OnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnAffectedByStar(); }
    void OnUnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnUnAffectedByStar(); }

    FIELDS_OF(PieceLayerRenderer, _pieceAffectedByStarRendererHelper)

private:
    PieceAffectedByStarRendererHelper _pieceAffectedByStarRendererHelper;
};
