/*
 * Starts the end of grass that is ready to act, and tells it whether the goals system has a goal
 * for that layer, which decides about its flight to the HUD.
 */
#include "layers/blockers/garden/PieceGrassSystem.h"

#include "layers/blockers/garden/PieceLayerGrass.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "level/goals/GoalsSystem.h"
#include "pieces/Piece.h"

REGISTER_GAMEPLAY_SYSTEM(PieceGrassSystem, 15, level.PiecesManager(), level.GoalsSystem());

void PieceGrassSystem::OnPieceLayerReadyToAct(Piece& piece) {
    if (auto* grass = piece.PieceLayers().GetActiveLayer<PieceLayerGrass>())
        grass->Die(_goalsSystem.GetGoalFromLayer(*grass) != nullptr);
}
