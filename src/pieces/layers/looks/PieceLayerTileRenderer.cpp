/*
 * Shows an obstacle through a tile that its patch hands over. Init hides the first look of its
 * own, takes the tile's renderer and animator and passes on the health, while the property blocks
 * are generated a frame later. Later hits reach the animator through Hit, and DeInit hides all the
 * looks in the list.
 */
#include "pieces/layers/looks/PieceLayerTileRenderer.h"

void PieceLayerTileRenderer::Init(PieceLayerTile& tile, float rotation, int health) {
    // The list must hold at least one look, since front() on an empty vector is undefined.
    _tileInfo.front()._visual->SetActive(false);
    _renderer = tile.Renderer();
    tile.Owner().SetActive(true);
    tile.Owner().SetLocalRotation(Euler(0, 0, rotation));
    _animator = tile.Animator();
    // The animator has to be set before this call: Hit does nothing without one, so the first
    // health would be lost.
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

const PieceLayerTiledRendererHelper::TileInfo* PieceLayerTileRenderer::FindLook(int visualType) const {
    // The number is cast to the enum as it is: 101 finds the entry for Vertical, and a number with
    // no entry gives null.
    const auto found = std::ranges::find(_tileInfo, PieceLayerTiledRendererHelper::EVisualType(visualType),
                                         &PieceLayerTiledRendererHelper::TileInfo::_visualType);
    return found == _tileInfo.end() ? nullptr : &*found;
}

// Before it has its form there is nothing to show.
void PieceLayerTileRenderer::Hit(int currentHealth) {
    if (_animator) _animator->SetNumber(Life, float(currentHealth));
}

void PieceLayerTileRenderer::ShowForUi(bool isInUi) {
    Renderer()->Owner().Parent()->SetActive(!isInUi);
    _targetVisual->SetActive(isInUi);
}
