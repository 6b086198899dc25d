#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class ObjectManager;
class Water;

// Lets all water of the level rise or fall when a piece wants it.
class PieceThatAffectsWaterSystem : public GameplaySystemBasedOnReadyToAct {
public:
    PieceThatAffectsWaterSystem(PiecesManager& piecesManager, ObjectManager& objectManager);

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    std::vector<Ref<Water>> _waterMembers;
};
