#pragma once
#include "pieces/layers/definitions/PieceLayerDef.h"

// One link of a chain, where it hangs when the level begins.
struct ChainLinkDef {
    Vec3 position{0};
    Quat rotation = kNoRotation;
    bool type = false;  // lies across
    bool enabledCollisions = false;
    FIELDS(position, rotation, type, enabledCollisions)
};

// Links between two anchors, each a piece or a fixed place.
class PieceLayerChainDefBase : public PieceLayerDef {
public:
    int Anchor1Id() const { return _anchor1Id; }  // -1 when it hangs from its place
    int Anchor2Id() const { return _anchor2Id; }
    const Vec3& Anchor1Pos() const { return _anchor1Pos; }
    const Vec3& Anchor2Pos() const { return _anchor2Pos; }
    const std::vector<ChainLinkDef>& Links() const { return _linkDefs; }

    std::string GetName() const override;
    bool IsOK() const override { return !_linkDefs.empty(); }

    FIELDS(_anchor1Id, _anchor2Id, _anchor1Pos, _anchor2Pos, _linkDefs)

private:
    int _anchor1Id = -1, _anchor2Id = -1;
    Vec3 _anchor1Pos{0}, _anchor2Pos{0};
    std::vector<ChainLinkDef> _linkDefs;
};

class PieceLayerChainDef : public LayerDefOf<PieceLayerChainDef, PieceLayerTypes::Chain, PieceLayerChainDefBase> {};

// How many anchors must go before it bursts.
enum class EDestructionMode : int { All, Any };
ENUM_NAMES(EDestructionMode, All, Any)

class PieceLayerChainDefV2 : public LayerDefOf<PieceLayerChainDefV2, PieceLayerTypes::ChainV2, PieceLayerChainDefBase> {
public:
    EDestructionMode DestructionMode() const { return _destructionMode; }
    FIELDS_OF(PieceLayerChainDefBase, _destructionMode)

private:
    EDestructionMode _destructionMode = EDestructionMode::Any;
};
