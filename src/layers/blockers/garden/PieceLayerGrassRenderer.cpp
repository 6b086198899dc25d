/*
 * Fits a grass tile to its neighbours and gives it leaves and a pace of its own. Init runs again
 * whenever a neighbour goes, and can change the tile each time. Leaves and pace are drawn by lot
 * once and then kept, so that the grass stays recognisable.
 */
#include "layers/blockers/garden/PieceLayerGrassRenderer.h"

#include "engine/base/Random.h"

REGISTER_COMPONENT(PieceLayerGrassRenderer);

void PieceLayerGrassRenderer::Init(int health, float size, int visualType, GrassTile::Callback onDeathAnimationDone,
                                   GrassTile::Callback onDeathAnimationStart) {
    // The new form can need another tile, and the old one would otherwise stay in sight beside it.
    if (_grassTile) _grassTile->Owner().SetActive(false);
    const auto* look = FindLook(visualType);
    _grassTile = look ? look->_visual->GetComponent<GrassTile>() : nullptr;
    if (!_grassTile) return;
    _grassTile->Init(size, std::move(onDeathAnimationDone), std::move(onDeathAnimationStart));
    // A negative index means that no leaves have been chosen yet.
    if (_randomLeafsetIndex < 0) _randomLeafsetIndex = Random::Range(0, int(_candidateLeafSets.size()));
    _grassTile->SetLeafset(*_candidateLeafSets[_randomLeafsetIndex]);
    PieceLayerTileRenderer::Init(*_grassTile, look->_rotationZ, health);
    // A slightly different pace, up to a tenth slower or faster, keeps patches side by side from
    // moving in step.
    if (_animationSpeed < 0) _animationSpeed = Random::Range(0.9f, 1.1f);
    _grassTile->Animator()->SetSpeed(_animationSpeed);
}

void PieceLayerGrassRenderer::DeInit() {
    PieceLayerTileRenderer::DeInit();
    _grassTile = nullptr;
}
