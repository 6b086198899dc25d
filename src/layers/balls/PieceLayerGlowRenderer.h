#pragma once
#include "layers/balls/PieceAffectedByStarRendererHelper.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"

// How a ball looks that glows while a star is about to reach it, and is a fruit in the levels of the bonus fruits.
class PieceLayerGlowRenderer : public PieceLayerRenderer {
public:
    void Init() { _pieceAffectedByStarRendererHelper.Init(Owner(), Renderer()); }
    void DeInit();
    void OnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnAffectedByStar(); }
    void OnUnAffectedByStar() { _pieceAffectedByStarRendererHelper.OnUnAffectedByStar(); }

    // The picture of its fruit takes the place of the number; the pictures are listed by number.
    void ShowFruit(int tier, Material* material, const std::vector<Link<Texture>>& pictures);

    FIELDS_OF(PieceLayerRenderer, _pieceAffectedByStarRendererHelper)

private:
    PieceAffectedByStarRendererHelper _pieceAffectedByStarRendererHelper;
    Link<Material> _ballMaterial;  // while it is a fruit
};
