#pragma once
#include "engine/streams/Subscription.h"
#include "level/flow/systems/GamePlaySystem.h"

class IPieceChain;
class PieceLayer;

// Ties the chains of a level to the pieces that hold them, and breaks them as those leave.
class PieceChainSystem : public GamePlaySystem {
public:
    explicit PieceChainSystem(PiecesManager& piecesManager);

    void Init() override;

protected:
    void OnDestroy() override { _pieceRemoved.End(); }

private:
    void UpdateChains(const Piece& removed);
    Piece* FindPiece(int id) const;

    struct Entry {
        Ref<PieceLayer> layer;
        IPieceChain* chain;  // the same
    };
    std::vector<Entry> _chains;
    Subscription _pieceRemoved;
};
