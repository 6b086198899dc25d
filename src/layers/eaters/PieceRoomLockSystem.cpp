#include "layers/eaters/PieceRoomLockSystem.h"

#include "layers/eaters/kinds/PieceLayerLock.h"
#include "level/board/MultipleRoomLevelSystem.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceRoomLockSystem, 12, level.PiecesManager(), level.GoalsSystem(),
                         level.MultipleRoomLevelSystem());

// One that eats for the goal of its room opens by itself, unless a tester has met the goal for it.
static bool WaitsForRoom(const PieceLayerLock& lock) { return lock.PieceLayerDef()->RoomLock() || lock.Lives() > 0; }

void PieceRoomLockSystem::OnUpdate() {
    if (_multipleRoomLevelSystem.IsBoardTransitioning() || !_goalsSystem.HaveWonCurrentRoom()) return;
    Piece* piece = _piecesManager.PieceFinder().FindFirst([](const Piece& candidate) {
        const auto* lock = candidate.PieceLayers().GetActiveLayer<PieceLayerLock>();
        return lock && candidate.PieceLogic().IsIdle() && WaitsForRoom(*lock);
    });
    if (!piece) return;
    piece->PieceLayers().GetActiveLayer<PieceLayerLock>()->DestroyBallEater();
    _piecesManager.DestroyPiece(*piece);
    _multipleRoomLevelSystem.OnBoardTransitionStart();
}
