#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

// Lets a star spread its light as soon as it is woken.
class PieceStarSystem : public GameplaySystemBasedOnReadyToAct {
public:
    using GameplaySystemBasedOnReadyToAct::GameplaySystemBasedOnReadyToAct;

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;
};
