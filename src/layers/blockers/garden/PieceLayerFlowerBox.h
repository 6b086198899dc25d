/*
 * Declares the two halves of a flower box, the cell and the lead. Cells hand hits and highlights
 * to the lead, and it answers with ActFromDamage and the two Do methods, which touch one cell and
 * don't go back to the lead. Each side holds the other by Ref and tests it before use, so either
 * may go first.
 */
#pragma once
#include "engine/physics/colliders/Collider.h"
#include "layers/blockers/BlockerDefs.h"
#include "layers/blockers/garden/PieceLayerFlowerBoxRenderer.h"
#include "pieces/layers/PieceLayerBlocker.h"

class Piece;
class PieceLayerFlowerBoxLead;

// One cell of a flower box. Whatever hits it hits the whole box.
class PieceLayerFlowerBox : public PieceLayerBlocker<PieceLayerFlowerBoxDef> {
public:
    ::PieceLayerFlowerBoxRenderer& PieceLayerFlowerBoxRenderer() const;
    ::PieceLayerFlowerBoxLead* PieceLayerFlowerBoxLead() const { return _lead.Get(); }
    // This is -1 as long as no lead has taken the cell in.
    int IdLead() const { return _idLead; }
    int Health() const { return PieceLayerDef()->Health(); }

    // Called from the lead's Setup, with the health of the whole box.
    void Setup(::PieceLayerFlowerBoxLead& lead, int idLead, int health);
    // Takes the health away for real, whereas TakeDamage only reports the hit to the lead.
    void ActFromDamage(int damage);
    void DoActivateHighlight(Material* material) { PieceLayer::ActivateHighlight(material); }  // of this cell alone
    void DoDeactivateHighlight() { PieceLayer::DeactivateHighlight(); }

    using PieceLayerBlocker::TakeDamage;
    bool TakeDamage(int damage) override;
    void ActivateHighlight(Material* material) override;
    void DeactivateHighlight() override;
    void ResetFromUi() override;

    FIELDS_OF(PieceLayer, _boxCollider)

protected:
    void OnEnable() override;
    void OnEnableLayer() override;
    void OnDisableLayer() override;
    void OnInitForUi(UIType type) override;

private:
    Routine InitializeAfterFrame();
    void InitializeAccordingToNeighbours();
    bool GoesOn(const Vec3& direction) const;
    void OnDeathAnimationDone();

    Link<Collider> _boxCollider;
    int _idLead = -1;
    Ref<::PieceLayerFlowerBoxLead> _lead;
};

// Holds the cells of one box together. It lies over one of them, without a look or a body of its own.
class PieceLayerFlowerBoxLead : public PieceLayerOf<PieceLayerFlowerBoxLeadDef> {
public:
    // Replaces the members of an earlier call; pieces without a flower box layer are passed over.
    void Setup(const std::vector<Piece*>& members);
    const std::vector<int>& GetMembersID() const { return PieceLayerDef()->MembersID(); }
    int GetHealth() const { return PieceLayerDef()->Health(); }
    // Has no effect while the box is invulnerable after its last hit.
    void OnNotifyDamage(int damage);

    void ActivateHighlight(Material* material) override;
    void DeactivateHighlight() override;

    FIELDS_OF(PieceLayer, _timeInvulnerableAfterHit)

protected:
    void RegisterTriggers() override;

private:
    float _timeInvulnerableAfterHit = 0.25f;  // one blast touches several cells
    std::vector<Ref<PieceLayerFlowerBox>> _members;
    // A point in time as Clock::Now() gives it, not a span.
    double _invulnerableUntil = 0;
    // Keeps a second cell's report from lighting or clearing the box again.
    bool _highlightActive = false;
};
