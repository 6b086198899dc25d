/*
 * Passes a piece's wish on to the level's water. It gathers the water objects once, when it is
 * made, and changes the level of those still there whenever a piece with a layer that affects
 * water is ready to act.
 */
#include "layers/blockers/water/PieceThatAffectsWaterSystem.h"

#include "layers/blockers/water/PieceLayerThatAffectsWater.h"
#include "layers/fixtures/water/Water.h"
#include "level/board/ObjectManager.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/Piece.h"

REGISTER_GAMEPLAY_SYSTEM(PieceThatAffectsWaterSystem, 18, level.PiecesManager(), level.ObjectManager());

PieceThatAffectsWaterSystem::PieceThatAffectsWaterSystem(PiecesManager& piecesManager, ObjectManager& objectManager)
    : GameplaySystemBasedOnReadyToAct(piecesManager) {
    for (Water* water : objectManager.GetAllObjectsWithComponent<Water>()) _waterMembers.emplace_back(water);
}

void PieceThatAffectsWaterSystem::OnPieceLayerReadyToAct(Piece& piece) {
    // Only an active layer is found, so a piece must report before its layer is switched off.
    const auto* layer = piece.PieceLayers().GetActiveLayer<IAffectsWater>();
    if (!layer) return;
    for (const Ref<Water>& water : _waterMembers)
        if (water) water->ChangeWaterRaiseLevel(layer->HowAffectsWater());
}
