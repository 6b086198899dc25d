/*
 * Draws the layer that a full orb gives to a ball, and compares orb definitions by value. The
 * comparisons build on each other, from the spawn candidates up to a level's own orb.
 */
#include "shooter/orb/OrbDefinition.h"

#include "core/util/WeightedRandomizer.h"

const PieceLayerDef* OrbSpawnDefinition::GetRandomPieceLayer(const std::vector<PieceLayerTypes>& excluded) const {
    WeightedRandomizer<const PieceLayerDef*> layers;
    for (const PieceLayerCandidate& candidate : _pieceLayersCandidatesToCreate) {
        const PieceLayerDef* layer = candidate._pieceLayerDef.Get();
        const bool isExcluded = !layer || std::ranges::find(excluded, layer->LayerType()) != excluded.end();
        // A weight below 1 keeps a candidate out of the weighted draw.
        if (!isExcluded && candidate._probWeight >= 1) layers.AddElement(layer, candidate._probWeight);
    }
    if (const auto drawn = layers.TakeOne()) return *drawn;
    if (_pieceLayersCandidatesToCreate.empty()) return nullptr;
    // Nothing was left to draw from, so any candidate is taken with equal chance, whatever its
    // weight and even if its type is excluded.
    const int any = Random::Range(0, int(_pieceLayersCandidatesToCreate.size()));
    return _pieceLayersCandidatesToCreate[any]._pieceLayerDef.Get();
}

bool OrbSpawnDefinition::operator==(const OrbSpawnDefinition& other) const {
    return _probWeightsByTier == other._probWeightsByTier &&
           std::ranges::equal(
               _pieceLayersCandidatesToCreate, other._pieceLayersCandidatesToCreate,
               [](const PieceLayerCandidate& a, const PieceLayerCandidate& b) {
                   // Layers count as equal by type, not by identity, and two missing ones match.
                   // Candidates must also stand in the same order.
                   return a._probWeight == b._probWeight && bool(a._pieceLayerDef) == bool(b._pieceLayerDef) &&
                          (!a._pieceLayerDef || a._pieceLayerDef->LayerType() == b._pieceLayerDef->LayerType());
               });
}

bool OrbDefinition::Equals(const OrbDefinition& other) const {
    return _orbFillDef == other._orbFillDef && _orbSpawnDef == other._orbSpawnDef &&
           _orbBlacklistDef._blacklistedIDs == other._orbBlacklistDef._blacklistedIDs;
}

bool LevelOrbData::Equals(const LevelOrbData& other) const {
    return _orbOverriden == other._orbOverriden && _orbDef.Equals(other._orbDef);
}
