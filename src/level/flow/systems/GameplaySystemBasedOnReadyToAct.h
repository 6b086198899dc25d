#pragma once
#include "engine/streams/Subscription.h"
#include "level/flow/systems/GamePlaySystem.h"

// Acts when the layer of a piece says that it is ready to.
class GameplaySystemBasedOnReadyToAct : public GamePlaySystem {
public:
    explicit GameplaySystemBasedOnReadyToAct(PiecesManager& piecesManager);

protected:
    virtual void OnPieceLayerReadyToAct(Piece& piece);
    void OnDestroy() override;

private:
    Subscription _readyToAct;
};
