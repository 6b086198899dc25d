#pragma once
#include "layers/blockers/garden/GrassTile.h"
#include "pieces/layers/looks/PieceLayerTileRenderer.h"

// Grass in the form that fits its neighbours. Its leaves and how it sways stay its own.
class PieceLayerGrassRenderer : public PieceLayerTileRenderer {
public:
    void Init(int health, float size, int visualType, GrassTile::Callback onDeathAnimationDone,
              GrassTile::Callback onDeathAnimationStart);
    void DeInit();
    GrassTile* Tile() const { return _grassTile.Get(); }  // none before its first form

    FIELDS_OF(PieceLayerTileRenderer, _candidateLeafSets)

private:
    std::vector<Link<Mesh>> _candidateLeafSets;
    Link<GrassTile> _grassTile;
    int _randomLeafsetIndex = -1;  // until it is drawn
    float _animationSpeed = -1;
};
