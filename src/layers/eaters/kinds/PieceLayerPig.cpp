#include "layers/eaters/kinds/PieceLayerPig.h"

#include "engine/physics/Contact.h"

REGISTER_COMPONENT(PieceLayerPig);

void PieceLayerPig::HitPiggy(const Contact& contact) {
    if (contact.other.Position().y > Owner().Position().y) PigRenderer().SetHit();
}
