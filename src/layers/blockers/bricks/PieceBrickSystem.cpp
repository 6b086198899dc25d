#include "layers/blockers/bricks/PieceBrickSystem.h"

#include "engine/base/Random.h"
#include "layers/blockers/bricks/PieceLayerBricks.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceBrickSystem, 17, level.PiecesManager());

void PieceBrickSystem::OnUpdate() {
    _shineElapsedTime += Clock::Delta();
    if (_shineElapsedTime < _shineTime) return;
    _shineElapsedTime = 0;
    _shineTime = Random::Range(MinShineTime, MaxShineTime);
    const PieceList& bricks = _piecesManager.PieceFinder().GetPiecesByCondition(
        [](const Piece& piece) { return piece.PieceLayers().GetActiveLayer<PieceLayerBricks>() != nullptr; });
    if (bricks.empty()) return;
    const Ref<Piece>& brick = bricks[Random::Range(0, int(bricks.size()))];
    brick->PieceLayers().GetActiveLayer<PieceLayerBricks>()->Shine();
}
