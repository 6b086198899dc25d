/*
 * Builds, edits and compares the description of a piece, which is mainly a value and a list of
 * layers ordered from the innermost outwards. Edits and lookups go by layer kind, names read the
 * list backwards so that the outermost layer comes first, and the comparisons differ in how much
 * the value counts.
 */
#include "pieces/PieceDefinition.h"

#include <algorithm>

namespace {
// Whether the ball under it still shows its number.
bool LeavesBallAsItIs(PieceLayerTypes kind) {
    // Merge is listed too, so that a merge layer never counts as the reason for its own removal.
    return kind == PieceLayerTypes::Ice || kind == PieceLayerTypes::Cage || kind == PieceLayerTypes::Merge;
}
}  // namespace

PieceDefinition::PieceDefinition(int id, const PieceDefinition& source, const ::PieceValue& value)
    : _pieceValue(value),
      _position(source._position),
      _rotation(source._rotation),
      _id(id),
      _pieceLayerDefinitions(source._pieceLayerDefinitions) {}

void PieceDefinition::RemoveLayerDef(PieceLayerTypes kind) {
    const auto found = std::ranges::find(_pieceLayerDefinitions, kind, [](auto& layer) { return layer->LayerType(); });
    if (found != _pieceLayerDefinitions.end()) _pieceLayerDefinitions.erase(found);
}

void PieceDefinition::RemoveAllLayerDefBut(PieceLayerTypes kind) {
    std::erase_if(_pieceLayerDefinitions, [&](const LayerDef& layer) { return layer->LayerType() != kind; });
}

PieceLayerDef* PieceDefinition::GetLayerDefByType(PieceLayerTypes kind) const {
    for (const LayerDef& layer : _pieceLayerDefinitions)
        if (layer->LayerType() == kind) return layer.Get();
    return nullptr;
}

std::vector<PieceLayerTypes> PieceDefinition::GetListOfLayerTypes() const {
    std::vector<PieceLayerTypes> kinds;
    for (const LayerDef& layer : _pieceLayerDefinitions) kinds.push_back(layer->LayerType());
    return kinds;
}

bool PieceDefinition::IsOK() const {
    // The check for emptiness is needed because all_of is true for an empty list; a piece without
    // layers is not OK.
    return !_pieceLayerDefinitions.empty() &&
           std::ranges::all_of(_pieceLayerDefinitions, [](const LayerDef& layer) { return layer->IsOK(); });
}

void PieceDefinition::FIX_MERGE_LAYER() {
    // Merge with Ice keeps both; Merge with a kind not listed above loses Merge.
    const auto hidesBall = [](const LayerDef& layer) { return !LeavesBallAsItIs(layer->LayerType()); };
    if (std::ranges::any_of(_pieceLayerDefinitions, hidesBall)) RemoveLayerDef(PieceLayerTypes::Merge);
}

std::string PieceDefinition::GetName() const {
    std::string name;
    for (auto layer = _pieceLayerDefinitions.rbegin(); layer != _pieceLayerDefinitions.rend(); ++layer)
        name += (*layer)->GetName();
    name += _pieceValue.PieceValueString();
    // Drops leading underscores. The value text begins with a number, so the search finds a
    // character even when there are no layers.
    return name.substr(name.find_first_not_of('_'));
}

std::string PieceDefinition::GetNameForTracking() const {
    std::string name;
    for (auto layer = _pieceLayerDefinitions.rbegin(); layer != _pieceLayerDefinitions.rend(); ++layer)
        name += EnumText((*layer)->LayerType());
    return name;
}

bool PieceDefinition::HasSameLayers(const PieceDefinition& other) const {
    return GetAmountOfLayers() == other.GetAmountOfLayers() &&
           std::ranges::all_of(_pieceLayerDefinitions,
                               [&](const LayerDef& layer) { return other.HasLayer(layer->LayerType()); });
}

bool PieceDefinition::Equals(const PieceDefinition& other) const {
    return _pieceValue == other._pieceValue && HasSameLayers(other);
}

bool PieceDefinition::EqualsForGoalsUi(const PieceDefinition& other) const {
    // A merge layer matches only if value and layer count agree too; other kinds need only be
    // present in the other piece. Only this piece's layers are walked, so swapping the two can
    // change the answer.
    const bool isSameBall = _pieceValue == other._pieceValue && GetAmountOfLayers() == other.GetAmountOfLayers();
    return std::ranges::all_of(_pieceLayerDefinitions, [&](const LayerDef& layer) {
        return (layer->LayerType() != PieceLayerTypes::Merge || isSameBall) && other.HasLayer(layer->LayerType());
    });
}
