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
    static constexpr int kNailed = -1, kLoose = -2;  // no piece holds that end: it is fixed, or hangs free

    int Anchor1Id() const { return _anchor1Id; }
    int Anchor2Id() const { return _anchor2Id; }
    const Vec3& Anchor1Pos() const { return _anchor1Pos; }
    const Vec3& Anchor2Pos() const { return _anchor2Pos; }
    const std::vector<ChainLinkDef>& Links() const { return _linkDefs; }

    void UpdateFromChainChanges(std::vector<ChainLinkDef> links);  // where they hang now
    void SetAnchors(int anchor1Id, int anchor2Id) { _anchor1Id = anchor1Id, _anchor2Id = anchor2Id; }

    std::string GetName() const override;
    bool IsOK() const override { return !_linkDefs.empty(); }

    FIELDS(_anchor1Id, _anchor2Id, _anchor1Pos, _anchor2Pos, _linkDefs)

private:
    int _anchor1Id = kNailed, _anchor2Id = kNailed;
    Vec3 _anchor1Pos{0}, _anchor2Pos{0};
    std::vector<ChainLinkDef> _linkDefs;
};

class PieceLayerChainDef : public LayerDefOf<PieceLayerChainDef, PieceLayerTypes::Chain, PieceLayerChainDefBase> {};

// How many anchors must go before it bursts.
enum class EDestructionMode : int { All, Any };
ENUM_NAMES(EDestructionMode, All, Any)

class PieceLayerChainDefV2 : public LayerDefOf<PieceLayerChainDefV2, PieceLayerTypes::ChainV2, PieceLayerChainDefBase> {
public:
    PieceLayerChainDefV2() = default;
    explicit PieceLayerChainDefV2(EDestructionMode mode) : _destructionMode(mode) {}

    EDestructionMode DestructionMode() const { return _destructionMode; }
    FIELDS_OF(PieceLayerChainDefBase, _destructionMode)

private:
    EDestructionMode _destructionMode = EDestructionMode::Any;
};
