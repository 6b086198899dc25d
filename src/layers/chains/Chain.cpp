/*
 * Builds a chain from its definition, hangs it between its ends and takes it apart again. Create
 * makes the links, ties them with joints and holds the pieces at the ends; RemoveAnchor frees an
 * end whose piece leaves and may start the burst, which fades the links, destroys them and then
 * calls back. An end must be released before the remaining links are destroyed, so that they
 * collide with its piece again. The second kind changes how pieces are held and how links break.
 */
#include "layers/chains/Chain.h"

#include "engine/base/Random.h"
#include "engine/physics/Physics.h"
#include "layers/balls/FruitSkin.h"
#include "pieces/Piece.h"
#include "pieces/body/PieceCollider.h"
#include "pieces/body/PieceLimitRotationBehavior.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(Chain);
REGISTER_COMPONENT(ChainV2);

// --- it is made

void Chain::Create(Piece* anchor1, Piece* anchor2, const PieceLayerChainDefBase& definition) {
    // Lets the same chain be made anew: pieces still held are freed and the old links go first.
    Destroy();
    for (const ChainLinkDef& link : definition.Links()) {
        SceneObject& object = Instantiate(_link1Template->Owner(), link.position, link.rotation, &Owner());
        object.SetName(fmt::format("Link_{}", _links.size()));
        ChainLink& added = *object.GetComponent<ChainLink>();
        added.SetHorizontal(link.type);
        added.Collider().SetEnabled(link.enabledCollisions);
        _links.emplace_back(added);
    }
    _ends[0] = {.piece = anchor1, .isLoose = definition.Anchor1Id() == PieceLayerChainDefBase::kLoose};
    _ends[1] = {.piece = anchor2, .isLoose = definition.Anchor2Id() == PieceLayerChainDefBase::kLoose};
    _staticAnchor1->SetPosition(definition.Anchor1Pos());
    // A nail shows only at an end that has neither a piece nor the loose mark.
    _staticAnchor1->SetActive(!anchor1 && !IsLoose(0));
    _staticAnchor2->SetPosition(definition.Anchor2Pos());
    _staticAnchor2->SetActive(!anchor2 && !IsLoose(1));
    if (_links.size() > 1) AttachLinks();
    if (anchor1) Hold(_ends[0], *_links.front());
    if (anchor2) Hold(_ends[1], *_links.back());
}

void Chain::AttachLinks() {
    const auto bodyOf = [](const End& end) { return end.piece ? end.piece->PrepareForChainToConnect() : nullptr; };
    // A link's first joint goes to the one before: of three links, 1 ties to 0 and 2 to 1. That
    // leaves the first joint of link 0 for its anchor, while the last link needs a second joint.
    for (std::size_t i = 1; i < _links.size(); ++i) _links[i]->Attach(*_links[i - 1]);
    if (!IsLoose(0)) _links.front()->AttachFirst(bodyOf(_ends[0]));
    if (!IsLoose(1)) _links.back()->AttachLast(bodyOf(_ends[1]));
}

// The links lie within the ball, whatever shell of it breaks.
void Chain::Hold(End& end, ChainLink& link) {
    // This goes for every link, not just the one at the end, so Release has to undo it for all
    // that are left.
    for (const auto& other : _links) other->RigidBody().PassThrough(*end.piece->PiecePhysics().RigidBody());
    KeepFromTurning(*end.piece, link);
    if (!end.piece->IsBall() || !MarksBalls()) return;
    end.cuff = Instantiate(*_cuffTemplate, &end.piece->Owner());
    end.cuff->SetActive(true);
}

void Chain::Release(End& end) {
    if (end.cuff) end.cuff->Destroy();
    if (end.piece) {
        for (const auto& link : _links) link->RigidBody().PassThrough(*end.piece->PiecePhysics().RigidBody(), false);
        LetTurn(*end.piece);
    }
    end = {.isLoose = true};
}

// From that end on, those that nothing could touch while it was held.
void Chain::UncoverLinks(bool fromFirst) {
    // If the colliders are off, off, on, off, freeing the first end turns on links 0 and 1 and
    // stops at 2; link 3 stays off for the other end.
    for (std::size_t i = 0; i < _links.size(); ++i) {
        Collider& collider = _links[fromFirst ? i : _links.size() - 1 - i]->Collider();
        if (collider.IsEnabled()) return;
        collider.SetEnabled(true);
    }
}

// The ball turns with the link that it hangs on.
void Chain::KeepFromTurning(Piece& piece, ChainLink& link) {
    if (auto* rotation = piece.PieceBehaviors().GetPieceBehavior<PieceLimitRotationBehavior>())
        rotation->AttachAndLockAngularMotion(link.RigidBody());
}

void Chain::LetTurn(Piece& piece) {
    if (auto* rotation = piece.PieceBehaviors().GetPieceBehavior<PieceLimitRotationBehavior>())
        rotation->SetRotationLimits();
}

std::vector<ChainLinkDef> Chain::GetLinkDefs() const {
    std::vector<ChainLinkDef> definitions;
    for (const auto& link : _links)
        if (link) definitions.push_back(link->CreateLinkDef());
    return definitions;
}

// --- it breaks

bool Chain::RemoveAnchor(const Piece& removed, std::function<void()> destroyCallback) {
    bool hasBroken = false;
    // The search goes on after a match, since one piece may hold both ends.
    for (End& end : _ends) {
        if (end.piece != &removed) continue;
        const bool isFirst = &end == _ends;
        BreakOff(isFirst);
        Release(end);
        UncoverLinks(isFirst);
        hasBroken = true;
    }
    // Asked once the end is released: the first kind bursts when its only ball leaves a nailed
    // chain, but between two balls only when the second goes. On false the callback is dropped.
    if (!hasBroken || !HasToBurst()) return false;
    Burst(std::move(destroyCallback));
    return true;
}

void Chain::BreakOff(bool isFirst) {
    SoundsSystem::Play(SoundIds::ChainBreak);
    if (_links.empty()) return;  // its only link went with the other end
    const auto link = isFirst ? _links.begin() : _links.end() - 1;
    (*link)->Owner().Destroy();
    _links.erase(link);
}

Routine Chain::Burst(std::function<void()> destroyCallback) {
    constexpr double kSecondsToFade = 0.4;
    ReleaseAll();
    BreakLinks();
    // Bodies at rest could sleep on and hang in the air though their joints are gone.
    for (const auto& link : _links) link->RigidBody().WakeUp();
    co_await Seconds(_destroyDelay);
    for (const auto& link : _links) link->Disappear();
    // With the default delay the callback comes 1.5 + 0.4 = 1.9 seconds after the burst began.
    co_await Seconds(kSecondsToFade);
    DestroyLinks();
    destroyCallback();
}

// Into pieces of a few links; what is still on a nail hangs there until it fades.
void Chain::BreakLinks() {
    for (std::size_t i = 0; i < _links.size(); ++i) {
        if (Random::Value() >= 0.5f) continue;
        _links[i]->BreakJointsAndExplode();
        // The joint between two links belongs to the later one, so it is let go there: breaking
        // link 2 also parts link 3 from it.
        if (i + 1 < _links.size()) _links[i + 1]->LetGo(true, false);
    }
}

void Chain::ReleaseAll() {
    for (End& end : _ends) Release(end);
}

void Chain::Destroy() {
    Routines::StopAll(*this);
    ReleaseAll();
    DestroyLinks();
}

void Chain::DestroyLinks() {
    for (const auto& link : std::exchange(_links, {}))
        if (link) link->Owner().Destroy();
}

// --- the second kind

void ChainV2::KeepFromTurning(Piece& piece, ChainLink& link) {
    constexpr float kStaysUpright = 1000;
    PiecePhysics& physics = piece.PiecePhysics();
    if (auto* rotation = piece.PieceBehaviors().GetPieceBehavior<PieceLimitRotationBehavior>())
        rotation->DisableJoint();
    // Stacked in this chain's name, so that LetTurn can take it off again.
    piece.PieceLayers().Properties().StackProperty(
        *this, std::make_unique<PiecePropertyPhysicAngularDrag>(physics, kStaysUpright));
    if (physics.IsKinematic()) return;
    physics.SetRotation(piece.ActiveLayer()->RotationPieceData().GetCustomRotation());
    if (auto* look = piece.ActiveLayer()->PieceLayerRenderer()) look->CompensateRotationForTransform(piece.Owner());
}

void ChainV2::LetTurn(Piece& piece) {
    piece.PieceLayers().Properties().UnstackAllProperties(*this);
    Chain::LetTurn(piece);
}

// The link comes off its anchor but stays in the list, where the first kind destroys it.
void ChainV2::BreakOff(bool isFirst) { (isFirst ? _links.front() : _links.back())->LetGo(isFirst, !isFirst); }

bool ChainV2::MarksBalls() const { return !FruitSkin::IsOn(); }

void ChainV2::BreakLinks() {
    _staticAnchor1->SetActive(false);
    _staticAnchor2->SetActive(false);
    for (const auto& link : _links) link->BreakJointsAndExplode();
    SoundsSystem::Play(SoundIds::ChainBreak);
}
