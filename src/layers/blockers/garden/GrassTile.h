#pragma once
#include <functional>

#include "engine/tasks/Routine.h"
#include "pieces/layers/looks/PieceLayerTile.h"

// One tile of grass. Its last animation says when it bursts, and when nothing is left of it.
class GrassTile : public PieceLayerTile {
public:
    using Callback = std::function<void()>;

    void Init(float size, Callback onDeathAnimationDone, Callback onDeathAnimationStart);
    void SetLeafset(Mesh& leaves) { _leafset->SetMesh(&leaves); }
    void FlyToHUD() { _gonnaFlyToHUD = true; }  // as soon as it bursts, for it counts for a goal

    FIELDS_OF(PieceLayerTile, _leafset)
    METHODS(SpawnDeathFX, DeathAnimationDone)

private:
    void SpawnDeathFX();
    void DeathAnimationDone() { _onDeathAnimationDone(); }

    Link<MeshRenderer> _leafset;
    Callback _onDeathAnimationDone, _onDeathAnimationStart;
    float _size = 1;
    bool _gonnaFlyToHUD = false;
};
