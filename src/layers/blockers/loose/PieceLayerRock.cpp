/*
 * Registers the rock classes, looks up sizes by health and adds the rock's own angular drag before
 * the shared enabling.
 */
#include "layers/blockers/loose/PieceLayerRock.h"

REGISTER_ASSET(RockGameData);
REGISTER_COMPONENT(PieceLayerRock);
REGISTER_COMPONENT(PieceLayerYarnBall);
REGISTER_COMPONENT(PieceLayerRockRenderer);

// With sizes 1, 2, 3, health 2 gives 2, health 0 gives 1 and health 5 gives 3.
float RockGameData::RockSize(int health) const { return _rockSizes[std::clamp(health, 1, int(_rockSizes.size())) - 1]; }

void PieceLayerRock::OnEnableLayer() {
    StackProperty<PiecePropertyPhysicAngularDrag>(*_piecePhysics, _angularDrag);
    PieceLayerDivisibleBlockerBase::OnEnableLayer();
}
