#pragma once
#include "layers/chains/Chain.h"
#include "pieces/layers/PieceLayer.h"
#include "pieces/properties/PiecePropertyKinds.h"

// What both kinds of chains are to the system that ties them to their pieces.
class IPieceChain {
public:
    virtual const PieceLayerChainDefBase& ChainDef() const = 0;
    virtual void RelatePieces(Piece* piece1, Piece* piece2) = 0;
    virtual void RemoveAnchorFromChain(const Piece& removedPiece) = 0;

protected:
    ~IPieceChain() = default;
};

// A piece that is nothing but its chain; it stands where it is and can't be touched itself.
template <std::derived_from<PieceLayerChainDefBase> T>
class PieceLayerChainOf : public PieceLayerOf<T>, public IPieceChain {
public:
    const PieceLayerChainDefBase& ChainDef() const override { return *this->_pieceLayerDef; }
    void RelatePieces(Piece* piece1, Piece* piece2) override { _chain->Create(piece1, piece2, ChainDef()); }

    // The level isn't over before it has fallen apart.
    void RemoveAnchorFromChain(const Piece& removedPiece) override {
        if (_chain->RemoveAnchor(removedPiece, [this] { this->DisableLayer(); })) this->SetActing("Breaking");
    }
    void UpdateDefinition() override {
        T& definition = *this->_pieceLayerDef;
        definition.UpdateFromChainChanges(_chain->GetLinkDefs());
        definition.SetAnchors(_chain->IsLoose(0) ? T::kLoose : definition.Anchor1Id(),
                              _chain->IsLoose(1) ? T::kLoose : definition.Anchor2Id());
    }

    FIELDS_OF(PieceLayer, _chain)

protected:
    void OnEnableLayer() override { this->template StackProperty<PiecePropertyKinematic>(*this->_piecePhysics); }
    void OnDisableLayer() override { _chain->Destroy(); }

    Link<Chain> _chain;
};

class PieceLayerChain : public PieceLayerChainOf<PieceLayerChainDef> {};

class PieceLayerChainV2 : public PieceLayerChainOf<PieceLayerChainDefV2> {
protected:
    void OnEnableLayer() override {
        PieceLayerChainOf::OnEnableLayer();
        static_cast<ChainV2&>(*_chain).SetDestructionMode(_pieceLayerDef->DestructionMode());
    }
};
