/*
 * Makes several cells act as one flower box. A hit on a cell goes to the lead, which lets one
 * through in a short span of time and gives it back to its cells by ActFromDamage; highlights take
 * the same way round. Each cell keeps its own health and look, while the lead takes the highest
 * health among them and disables its layer at zero. Cells need the lead's Setup before hits have
 * an effect, and they choose their form one frame after being enabled.
 */
#include "layers/blockers/garden/PieceLayerFlowerBox.h"

#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "pieces/Piece.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerFlowerBox);
REGISTER_COMPONENT(PieceLayerFlowerBoxLead);

PieceLayerFlowerBoxRenderer& PieceLayerFlowerBox::PieceLayerFlowerBoxRenderer() const {
    return static_cast<::PieceLayerFlowerBoxRenderer&>(*_pieceLayerRenderer);
}

// --- a cell

void PieceLayerFlowerBox::OnEnableLayer() {
    // Until Setup ties the cell to a lead, hits and highlights on it have no effect.
    _idLead = -1;
    _lead = nullptr;
    TakeLookAndCollider(*_pieceLayerRenderer, *_boxCollider);
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    PieceLayerBlocker::OnEnableLayer();
    InitializeAfterFrame();
}

void PieceLayerFlowerBox::OnDisableLayer() { PieceLayerFlowerBoxRenderer().DeInit(); }

void PieceLayerFlowerBox::Setup(::PieceLayerFlowerBoxLead& lead, int idLead, int health) {
    _lead = lead;
    _idLead = idLead;
    PieceLayerDef()->SetHealth(health);
}

// That of a later room sleeps until then.
void PieceLayerFlowerBox::OnEnable() {
    if (IsEnabled()) InitializeAfterFrame();
}

Routine PieceLayerFlowerBox::InitializeAfterFrame() {
    // One frame later the neighbours are in place for the rays to find; asked at once, a cell
    // could take the form of an edge by mistake.
    co_await NextFrame();
    InitializeAccordingToNeighbours();
}

void PieceLayerFlowerBox::InitializeAccordingToNeighbours() {
    int visualType = 0;
    // Each side on which the flowers go on adds its own number, and the sum chooses the look. A
    // cell standing alone keeps 0.
    for (const auto& side : PieceLayerTiledRendererHelper::kSides)
        if (GoesOn(side.direction)) visualType += side.visualType;
    PieceLayerFlowerBoxRenderer().Init(Health(), visualType, [this] { OnDeathAnimationDone(); });
    const int most = PieceLayerFlowerBoxRenderer().HealthPiecesCount();
    // The broken look has only so many health pieces, and health may not go beyond them: 5 with 3
    // pieces becomes 3. A count of 0 sets no limit.
    if (most > 0) PieceLayerDef()->SetHealth(std::min(Health(), most));
}

bool PieceLayerFlowerBox::GoesOn(const Vec3& direction) const {
    static const std::uint32_t kPieces = Physics::Mask({Layers::PIECE});
    constexpr float kReach = 0.75f;
    // Only the one hit the cast returns is looked at. The lead isn't compared, so any flower box
    // next to the cell counts as its continuation.
    const auto hit = Physics::RayCast({Position(), direction}, kReach * PieceLayerDef()->Size(), kPieces);
    const Piece* piece = hit ? hit->collider->Owner().GetComponentInParents<Piece>() : nullptr;
    return piece && !piece->IsDisabled() && piece->PieceLayers().HasLayerByType(PieceLayerTypes::FlowerBox);
}

bool PieceLayerFlowerBox::TakeDamage(int damage) {
    // No health is lost here; that happens when the lead calls ActFromDamage. The hit counts as
    // taken even if the lead is still invulnerable.
    if (_lead) _lead->OnNotifyDamage(damage);
    return true;
}

void PieceLayerFlowerBox::ActFromDamage(int damage) {
    // Calls the base directly, because the cell's own TakeDamage would send the hit back to the
    // lead.
    if (PieceLayerBlocker::TakeDamage(damage)) PieceLayerFlowerBoxRenderer().Hit(Health(), PieceLayerDef()->Size());
}

void PieceLayerFlowerBox::OnDeathAnimationDone() {
    SetIdle();
    DisableLayer();
}

void PieceLayerFlowerBox::ActivateHighlight(Material* material) {
    if (_lead) _lead->ActivateHighlight(material);
}

void PieceLayerFlowerBox::DeactivateHighlight() {
    if (_lead) _lead->DeactivateHighlight();
}

void PieceLayerFlowerBox::OnInitForUi(UIType type) {
    PieceLayerBlocker::OnInitForUi(type);
    PieceLayerFlowerBoxRenderer().InitForUi();
}

void PieceLayerFlowerBox::ResetFromUi() { PieceLayerFlowerBoxRenderer().ResetFromUi(); }

// --- the whole box

void PieceLayerFlowerBoxLead::RegisterTriggers() {
    for (const TriggerTypes type : {TriggerTypes::MergeNearby, TriggerTypes::Active, TriggerTypes::Explosion,
                                    TriggerTypes::BoosterHammer, TriggerTypes::BoosterLineBlast})
        RegisterTrigger(type, [this](PieceLayerTrigger::Arguments arguments) {
            // A trigger without arguments counts as a damage of 1.
            OnNotifyDamage(arguments.empty() ? 1 : arguments[0]);
        });
}

void PieceLayerFlowerBoxLead::Setup(const std::vector<Piece*>& members) {
    // Setup starts from nothing, so members, invulnerability and highlight of an earlier call
    // don't linger.
    _members.clear();
    _invulnerableUntil = 0;
    _highlightActive = false;
    for (const Piece* member : members) {
        auto* cell = member->PieceLayers().GetLayer<PieceLayerFlowerBox>();
        if (!cell) continue;
        _members.emplace_back(cell);
        // Each cell gets the full health of the box, not a share of it, since each hit goes to all
        // of them.
        cell->Setup(*this, _pieceLogic->PieceId(), GetHealth());
    }
}

void PieceLayerFlowerBoxLead::OnNotifyDamage(int damage) {
    // The first hit shuts out the others of the same blast, whether they come through cells or
    // through the lead's own triggers. With a span of 0.25, a hit at 10.0 wards off those before
    // 10.25.
    if (Clock::Now() < _invulnerableUntil) return;
    _invulnerableUntil = Clock::Now() + _timeInvulnerableAfterHit;
    int health = 0;
    for (const Ref<PieceLayerFlowerBox>& member : _members) {
        if (!member) continue;
        member->ActFromDamage(damage);
        // The box lives as long as its healthiest cell. Members that are gone add nothing, so a
        // box without any ends with this hit.
        health = std::max(health, member->Health());
    }
    PieceLayerDef()->SetHealth(health);
    if (health == 0) DisableLayer();
    SoundsSystem::Play(SoundIds::FlowerTakeDamage(health));
}

void PieceLayerFlowerBoxLead::ActivateHighlight(Material* material) {
    // Several cells can report the same highlight, and only the first gets through. The Do methods
    // then work on the single cell; the plain ones would lead back here.
    if (std::exchange(_highlightActive, true)) return;
    for (const Ref<PieceLayerFlowerBox>& member : _members)
        if (member && member->IsEnabled()) member->DoActivateHighlight(material);
}

void PieceLayerFlowerBoxLead::DeactivateHighlight() {
    // Only the first call after a highlight takes it away.
    if (!std::exchange(_highlightActive, false)) return;
    for (const Ref<PieceLayerFlowerBox>& member : _members)
        if (member && member->IsEnabled()) member->DoDeactivateHighlight();
}
