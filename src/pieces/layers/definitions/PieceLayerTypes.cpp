/*
 * Turns names into kinds one for one, so a list keeps its length and order, with Goal in place of
 * an unknown name.
 */
#include "pieces/layers/definitions/PieceLayerTypes.h"

PieceLayerTypes PieceLayerType::GetPieceLayerTypeFromName(std::string_view name) {
    return EnumFromText<PieceLayerTypes>(name).value_or(PieceLayerTypes::Goal);
}

std::vector<PieceLayerTypes> PieceLayerType::GetPieceLayerTypesFromName(const std::vector<std::string>& names) {
    std::vector<PieceLayerTypes> kinds;
    for (const std::string& name : names) kinds.push_back(GetPieceLayerTypeFromName(name));
    return kinds;
}
