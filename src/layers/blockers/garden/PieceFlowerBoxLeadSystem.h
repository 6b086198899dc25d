#pragma once
#include "level/flow/systems/GamePlaySystem.h"

// Joins the cells of each flower box when a level begins, those of its later rooms as well.
class PieceFlowerBoxLeadSystem : public GamePlaySystem {
public:
    using GamePlaySystem::GamePlaySystem;

    void Init() override;
};
