#include "pieces/layers/looks/PieceLayerTileRenderer.h"

void PieceLayerTileRenderer::Init(PieceLayerTile& tile, float rotation, int health) {
    _tileInfo.front()._visual->SetActive(false);
    _renderer = tile.Renderer();
    tile.Owner().SetActive(true);
    tile.Owner().SetLocalRotation(Euler(0, 0, rotation));
    _animator = tile.Animator();
    Hit(health);
    FindRenderersAfterFrame();
}

Routine PieceLayerTileRenderer::FindRenderersAfterFrame() {
    co_await NextFrame();
    GenerateRendererMaterialPropertyBlocks();
}

void PieceLayerTileRenderer::DeInit() {
    for (const PieceLayerTiledRendererHelper::TileInfo& info : _tileInfo) info._visual->SetActive(false);
}

void PieceLayerTileRenderer::Hit(int currentHealth) { _animator->SetNumber(Life, float(currentHealth)); }

void PieceLayerTileRenderer::ShowForUi(bool isInUi) {
    Renderer()->Owner().Parent()->SetActive(!isInUi);
    _targetVisual->SetActive(isInUi);
}
