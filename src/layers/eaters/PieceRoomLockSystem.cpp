#include "layers/eaters/PieceRoomLockSystem.h"

#include "layers/eaters/kinds/PieceLayerLock.h"
#include "level/board/MultipleRoomLevelSystem.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceRoomLockSystem, 12, level.PiecesManager(), level.GoalsSystem(),
                         level.MultipleRoomLevelSystem());

void PieceRoomLockSystem::OnUpdate() {
    if (_multipleRoomLevelSystem.IsBoardTransitioning() || !_goalsSystem.HaveWonCurrentRoom()) return;
    Piece* piece = _piecesManager.PieceFinder().FindFirst([](const Piece& candidate) {
        const auto* lock = candidate.PieceLayers().GetActiveLayer<PieceLayerLock>();
        return lock && candidate.PieceLogic().IsIdle() && lock->PieceLayerDef()->RoomLock();
    });
    if (!piece) return;
    piece->PieceLayers().GetActiveLayer<PieceLayerLock>()->DestroyBallEater();
    _piecesManager.DestroyPiece(*piece);
    _multipleRoomLevelSystem.OnBoardTransitionStart();
}
