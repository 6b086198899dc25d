/*
 * Names a chain definition after its number of links and takes over where the links hang now.
 */
#include "layers/chains/ChainDefs.h"

#include "pieces/layers/definitions/PieceLayerDefsFactory.h"

REGISTER_LAYER_DEF(PieceLayerChainDef);
REGISTER_LAYER_DEF(PieceLayerChainDefV2);

std::string PieceLayerChainDefBase::GetName() const {
    return PieceLayerDef::GetName() + std::to_string(_linkDefs.size());
}

void PieceLayerChainDefBase::UpdateFromChainChanges(std::vector<ChainLinkDef> links) {
    _linkDefs = std::move(links);
    // Without links the anchors keep their last places.
    if (_linkDefs.empty()) return;
    _anchor1Pos = _linkDefs.front().position;
    _anchor2Pos = _linkDefs.back().position;
}
