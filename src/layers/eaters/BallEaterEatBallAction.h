#pragma once
#include <functional>

#include "engine/scene/SceneObject.h"
#include "pieces/layers/PieceSystemAction.h"

class IBallEater;
class Piece;
class PiecesManager;

// One ball on its way into an eater.
class BallEaterEatBallAction : public PieceSystemAction {
public:
    BallEaterEatBallAction(PiecesManager& piecesManager, IBallEater& ballEater, Piece& pieceToEat,
                           std::function<void()> onEatCallback);

    void DestroyBallAndNotify();
    void Update() override;  // a ball whose eater is taken away goes with it

private:
    void DestroyBall();

    PiecesManager& _piecesManager;
    IBallEater& _ballEater;
    Ref<Component> _ballEaterComponent;  // the same
    Ref<Piece> _pieceToEat;
    std::function<void()> _onEatCallback;
};
