/*
 * Registers the blocker definitions, lets the base box stand for a plain box, and holds the few
 * methods that are too long for the header.
 */
#include "layers/blockers/BlockerDefs.h"

#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerBoxDef);
REGISTER_LAYER_DEF(PieceLayerPaperBoxDef);
REGISTER_LAYER_DEF(PieceLayerFanDef);
REGISTER_LAYER_DEF(PieceLayerBoxMetalDef);
REGISTER_LAYER_DEF(PieceLayerRockDef);
REGISTER_LAYER_DEF(PieceLayerYarnBallDef);
REGISTER_LAYER_DEF(PieceLayerIceDef);
REGISTER_LAYER_DEF(PieceLayerCageDef);
REGISTER_LAYER_DEF(PieceLayerBarrelDef);
REGISTER_LAYER_DEF(PieceLayerTrunkDef);
REGISTER_LAYER_DEF(PieceLayerBombDef);
REGISTER_LAYER_DEF(PieceLayerTNTDef);
REGISTER_LAYER_DEF(PieceLayerGrassDef);
REGISTER_LAYER_DEF(PieceLayerBirdCageDef);
REGISTER_LAYER_DEF(PieceLayerButterflyDef);
REGISTER_LAYER_DEF(PieceLayerWaterBottleDef);
REGISTER_LAYER_DEF(PieceLayerWaterSpongeDef);
REGISTER_LAYER_DEF(PieceLayerBricksDef);
REGISTER_LAYER_DEF(PieceLayerFlowerBoxDef);
REGISTER_LAYER_DEF(PieceLayerFlowerBoxLeadDef);

// Some level files name a plain box by the base of all boxes.
[[maybe_unused]] static const bool isBaseBoxKnown = [] {
    auto& classes = FormatClass<PieceLayerDef>::All();
    // Throws if the plain box is not registered, so this has to stay below the registrations:
    // statics of one source file are initialised from top to bottom.
    const auto& box = classes.at(FormatClass<PieceLayerDef>::NameOf(typeid(PieceLayerBoxDef)));
    // An entry that exists already is kept, and the result is then false.
    return classes.emplace(FormatClass<PieceLayerDef>::NameOf(typeid(PieceLayerBaseBoxDef)), box).second;
}();

// Gives the half box a name different from that of the whole one.
std::string PieceLayerBoxMetalDef::GetName() const { return PieceLayerDef::GetName() + (_half ? "Half_" : ""); }

void PieceLayerFlowerBoxLeadDef::RemoveMemberID(int id) {
    // Removes the first match only: from 3, 4, 3 the id 3 leaves 4, 3. An unknown id changes
    // nothing.
    const auto found = std::ranges::find(_membersID, id);
    if (found != _membersID.end()) _membersID.erase(found);
}
