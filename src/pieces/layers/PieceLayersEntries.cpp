/*
 * Finds the entry for a kind; the default entries are searched first, so they win when both lists
 * have it.
 */
#include "pieces/layers/PieceLayersEntries.h"

REGISTER_ASSET(PieceLayersEntries);

const PieceLayersEntries::Entry* PieceLayersEntries::GetEntry(PieceLayerTypes kind) const {
    for (const std::vector<Entry>* entries : {&_defaultEntries, &_entries}) {
        const auto entry = std::ranges::find(*entries, kind, &Entry::LayerType);
        if (entry != entries->end()) return &*entry;
    }
    return nullptr;
}
