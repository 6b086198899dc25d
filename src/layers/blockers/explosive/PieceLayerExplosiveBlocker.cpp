/*
 * Registers the two explosive layers, picks their sounds by the health left, and makes the body of
 * the TNT kinematic before the shared enabling runs.
 */
#include "layers/blockers/explosive/PieceLayerExplosiveBlocker.h"

#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerBomb);
REGISTER_COMPONENT(PieceLayerTNT);

std::string_view PieceLayerBomb::SoundOfDamage(int healthLeft) const { return SoundIds::BombTakeDamage(healthLeft); }
std::string_view PieceLayerTNT::SoundOfDamage(int healthLeft) const { return SoundIds::TNTTakeDamage(healthLeft); }

void PieceLayerTNT::OnEnableLayer() {
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    PieceLayerExplosiveBlocker::OnEnableLayer();
}
