#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

// Lets cannons fire when they were hit.
class PieceCannonSystem : public GameplaySystemBasedOnReadyToAct {
public:
    using GameplaySystemBasedOnReadyToAct::GameplaySystemBasedOnReadyToAct;

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;
};
