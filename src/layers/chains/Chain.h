#pragma once
#include <functional>

#include "engine/tasks/Routine.h"
#include "layers/chains/ChainLink.h"
#include "pieces/properties/PieceProperties.h"

class Piece;

// Links between two ends, each held by a piece or nailed to the board. When a piece that holds it leaves, its end
// breaks off; without any it bursts.
class Chain : public Component {
public:
    void Create(Piece* anchor1, Piece* anchor2, const PieceLayerChainDefBase& definition);
    // Whether that made it burst. The callback comes when nothing is left of it.
    bool RemoveAnchor(const Piece& removed, std::function<void()> destroyCallback);
    void Destroy();
    std::vector<ChainLinkDef> GetLinkDefs() const;
    bool IsLoose(int end) const { return _ends[end].isLoose; }

    FIELDS(_link1Template, _destroyDelay, _staticAnchor1, _staticAnchor2, _cuffTemplate)

protected:
    virtual void KeepFromTurning(Piece& piece, ChainLink& link);
    virtual void LetTurn(Piece& piece);
    virtual void BreakOff(bool isFirst);  // the piece at that end is leaving
    virtual bool MarksBalls() const { return true; }
    virtual bool HasToBurst() const { return !_ends[0].piece && !_ends[1].piece; }
    virtual void BreakLinks();

    std::vector<Link<ChainLink>> _links;
    Link<SceneObject> _staticAnchor1, _staticAnchor2;

private:
    struct End {
        Ref<Piece> piece;  // none when it is nailed or loose
        Ref<SceneObject> cuff;
        bool isLoose = false;
    };
    void AttachLinks();
    void Hold(End& end, ChainLink& link);
    void Release(End& end);
    void ReleaseAll();
    void UncoverLinks(bool fromFirst);
    Routine Burst(std::function<void()> destroyCallback);
    void DestroyLinks();

    Link<ChainLink> _link1Template;
    float _destroyDelay = 1.5f;
    Link<SceneObject> _cuffTemplate;  // marks a ball that it hangs on
    End _ends[2];
};

// Holds its balls upright, and bursts as soon as one of them leaves, or when both have, as its definition says.
class ChainV2 : public Chain, public PiecePropertyOwner {
public:
    void SetDestructionMode(EDestructionMode mode) { _destructionMode = mode; }

protected:
    void KeepFromTurning(Piece& piece, ChainLink& link) override;
    void LetTurn(Piece& piece) override;
    void BreakOff(bool isFirst) override;
    bool MarksBalls() const override;
    bool HasToBurst() const override { return _destructionMode == EDestructionMode::Any || Chain::HasToBurst(); }
    void BreakLinks() override;

private:
    EDestructionMode _destructionMode = EDestructionMode::Any;
};
