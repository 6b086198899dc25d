#include "layers/chains/PieceChainSystem.h"

#include "core/messages/GameplayMessages.h"
#include "engine/streams/Broker.h"
#include "layers/chains/PieceLayerChain.h"
#include "level/flow/LevelsBasedGameplay.h"
#include "level/flow/systems/GameplaySystemKinds.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/making/PiecesManager.h"

REGISTER_COMPONENT(PieceLayerChain);
REGISTER_COMPONENT(PieceLayerChainV2);
REGISTER_GAMEPLAY_SYSTEM(PieceChainSystem, 13, level.PiecesManager());

using GlobalGameMessages::GameplayMessages::PieceRemovedMessage;

PieceChainSystem::PieceChainSystem(PiecesManager& piecesManager)
    : GamePlaySystem(piecesManager),
      _pieceRemoved(Broker::On<PieceRemovedMessage>().Subscribe([this](const PieceRemovedMessage& message) {
          if (message.piece) UpdateChains(*message.piece);
      })) {}

void PieceChainSystem::Init() {
    for (Piece* piece : _piecesManager.GameplayPieces()) {
        auto* chain = dynamic_cast<IPieceChain*>(piece->ActiveLayer());
        if (!chain) continue;
        chain->RelatePieces(FindPiece(chain->ChainDef().Anchor1Id()), FindPiece(chain->ChainDef().Anchor2Id()));
        _chains.push_back({piece->ActiveLayer(), chain});
    }
}

// Also among those that wait in the next room.
Piece* PieceChainSystem::FindPiece(int id) const {
    const auto& pieces = _piecesManager.GameplayPieces();
    const auto found = std::ranges::find(pieces, id, [](const Piece* piece) { return piece->PieceLogic().PieceId(); });
    return id < 0 || found == pieces.end() ? nullptr : *found;
}

void PieceChainSystem::UpdateChains(const Piece& removed) {
    std::erase_if(_chains, [](const Entry& entry) { return !entry.layer || !entry.layer->IsEnabled(); });
    for (const Entry& entry : std::vector(_chains)) entry.chain->RemoveAnchorFromChain(removed);
}
