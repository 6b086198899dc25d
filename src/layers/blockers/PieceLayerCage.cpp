#include "layers/blockers/PieceLayerCage.h"

#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerCage);

std::string_view PieceLayerCage::SoundOfDamage(int healthLeft) const { return SoundIds::CageTakeDamage(healthLeft); }

void PieceLayerCage::OnEnableLayer() {
    PieceLayerContainsPieceInside::OnEnableLayer();
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
}
