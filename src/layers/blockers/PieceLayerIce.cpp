#include "layers/blockers/PieceLayerIce.h"

#include "presentation/audio/SoundIds.h"

REGISTER_COMPONENT(PieceLayerIce);

std::string_view PieceLayerIce::SoundOfDamage(int healthLeft) const { return SoundIds::IceTakeDamage(healthLeft); }
