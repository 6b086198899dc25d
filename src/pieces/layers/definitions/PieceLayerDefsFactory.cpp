/*
 * Makes definitions through a map from kind to maker function; an unknown kind throws.
 */
#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

std::unique_ptr<PieceLayerDef> PieceLayerDefsFactory::CreatePieceLayerDef(PieceLayerTypes kind) {
    const auto found = Entries().find(kind);
    if (found == Entries().end()) throw std::out_of_range(fmt::format("there is no layer kind {}", int(kind)));
    return found->second();
}

std::vector<PieceLayerTypes> PieceLayerDefsFactory::Kinds() {
    std::vector<PieceLayerTypes> kinds;
    for (const auto& [kind, make] : Entries()) kinds.push_back(kind);
    return kinds;
}

std::map<PieceLayerTypes, PieceLayerDefsFactory::Maker>& PieceLayerDefsFactory::Entries() {
    // Made on first use, because the registrations run while static objects are being initialised,
    // in no fixed order between .cpp files.
    static std::map<PieceLayerTypes, Maker> entries;
    return entries;
}
