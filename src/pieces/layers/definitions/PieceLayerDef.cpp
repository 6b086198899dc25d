/*
 * Builds the names of definitions and copies them: Clone has the factory make a default one of the
 * same kind, which then takes over the values.
 */
#include "pieces/layers/definitions/PieceLayerDef.h"

#include "pieces/layers/definitions/PieceLayerBlockerDef.h"
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

std::string PieceLayerDef::GetName() const { return std::string(EnumText(LayerType())) + "_"; }

std::unique_ptr<PieceLayerDef> PieceLayerDef::Clone() const {
    auto copy = PieceLayerDefsFactory::CreatePieceLayerDef(LayerType());
    copy->UpdateFromDef(*this);
    return copy;
}

// An Ice layer with health 3 gives Ice_3_.
std::string PieceLayerBlockerDef::GetName() const { return PieceLayerDef::GetName() + std::to_string(_health) + "_"; }
