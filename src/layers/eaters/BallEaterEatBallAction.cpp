#include "layers/eaters/BallEaterEatBallAction.h"

#include "core/util/Layers.h"
#include "layers/eaters/IBallEater.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/making/PiecesManager.h"

BallEaterEatBallAction::BallEaterEatBallAction(PiecesManager& piecesManager, IBallEater& ballEater, Piece& pieceToEat,
                                               std::function<void()> onEatCallback)
    : _piecesManager(piecesManager),
      _ballEater(ballEater),
      _ballEaterComponent(dynamic_cast<Component*>(&ballEater)),
      _pieceToEat(pieceToEat),
      _onEatCallback(std::move(onEatCallback)) {
    pieceToEat.PieceLogic().SetEatenState();
    pieceToEat.PiecePhysics().Lock(Layers::PIECE_MERGING_INT);
    ballEater.EatBall(pieceToEat, [self = Ref(this)] {
        if (self) self->DestroyBallAndNotify();
    });
}

void BallEaterEatBallAction::DestroyBallAndNotify() {
    FinishAction();
    DestroyBall();
    if (_onEatCallback) _onEatCallback();
}

void BallEaterEatBallAction::DestroyBall() {
    if (!_pieceToEat) return;
    _pieceToEat->PiecePhysics().EnableCollisions(true);
    _piecesManager.DestroyPiece(*_pieceToEat);
}

void BallEaterEatBallAction::Update() {
    if (Finished() || (_ballEaterComponent && _ballEater.IsEnabled())) return;
    FinishAction();
    DestroyBall();
}
