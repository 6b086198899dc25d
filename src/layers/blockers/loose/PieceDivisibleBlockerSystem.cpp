/*
 * Replaces a rock that was hit by two smaller ones. The blocker lowers its own health first and
 * then turns ready to act; the handler makes two pieces of the health that is left and switches
 * the old layer off. So health 3 hit for 1 gives two pieces of health 2.
 */
#include "layers/blockers/loose/PieceDivisibleBlockerSystem.h"

#include "core/services/ServiceLocator.h"
#include "engine/base/Random.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/loose/IDivisibleBlocker.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"
#include "pieces/making/PiecesManager.h"

REGISTER_GAMEPLAY_SYSTEM(PieceDivisibleBlockerSystem, 6, level.PiecesManager());

PieceDivisibleBlockerSystem::PieceDivisibleBlockerSystem(PiecesManager& piecesManager)
    : GameplaySystemBasedOnReadyToAct(piecesManager),
      _pieceParametersData(ServiceLocator::GetService<GameSettings>()->GameData().PieceParametersData()) {}

void PieceDivisibleBlockerSystem::OnPieceLayerReadyToAct(Piece& piece) {
    auto* blocker = piece.PieceLayers().GetActiveLayer<IDivisibleBlocker>();
    if (!blocker) return;
    // Splitting comes first, while the layer that it reads is still enabled; at health 0 nothing
    // takes its place.
    if (blocker->GetHealth() > 0) Split(*blocker);
    blocker->DisableLayer();
}

void PieceDivisibleBlockerSystem::Split(const IDivisibleBlocker& blocker) {
    const float size = blocker.GetSize(), angle = Random::Range(0.f, 2 * kPi);
    // A random direction in the board plane: for size 2 the halves start 0.5 from the centre, 1
    // apart.
    const Vec3 center = blocker.Position(), aside = Vec3(std::sin(angle), std::cos(angle), 0) * (size / 4);
    const float force = _pieceParametersData._rockExplosionForce;
    Piece* const halves[] = {&CreateHalf(blocker, center + aside), &CreateHalf(blocker, center - aside)};
    if (force <= 0) return;
    for (Piece* half : halves) half->Explode(force, center, size * _pieceParametersData._rockExplosionRadiusOffset);
}

Piece& PieceDivisibleBlockerSystem::CreateHalf(const IDivisibleBlocker& blocker, const Vec3& position) {
    PieceDefinition half(-1, blocker.PieceValue());
    auto layer = PieceLayerDefsFactory::CreatePieceLayerDef(blocker.GetTypeOfDivisibleBlocker());
    auto& definition = static_cast<PieceLayerDivisibleBlockerDef&>(*layer);
    definition.SetHealth(blocker.GetHealth());
    // Makes the new layer start small and grow; it takes its size from its health when it is
    // enabled, so none is set here.
    definition.SetCreatedFromOtherRock(true);
    half.AddLayerDef(std::move(layer));
    return _piecesManager.CreateNoNotifiedPiece(half, {position.x, position.y, 0});
}
