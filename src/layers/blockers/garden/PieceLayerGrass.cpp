/*
 * Lets a patch of grass take the form that fits its living neighbours, and wither when its health
 * is gone. The last hit marks it ready to act, the grass system answers with Die, and the tile's
 * animation reports the rest. When dying begins, the neighbours it knew choose their form anew;
 * when it ends, the layer is disabled. Each new form is worked out one frame late, with rays to
 * the sides.
 */
#include "layers/blockers/garden/PieceLayerGrass.h"

#include "core/util/Layers.h"
#include "engine/physics/Physics.h"
#include "pieces/Piece.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerGrass);

PieceLayerGrassRenderer& PieceLayerGrass::PieceLayerGrassRenderer() const {
    return static_cast<::PieceLayerGrassRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerGrass::OnEnableLayer() {
    TakeLookAndCollider(*_pieceLayerRenderer, *_collider);
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    PieceLayerBlocker::OnEnableLayer();
    UpdateVisuals();
}

void PieceLayerGrass::OnDisableLayer() { PieceLayerGrassRenderer().DeInit(); }

// --- its form

// That of a later room sleeps until then.
void PieceLayerGrass::OnEnable() {
    // The piece can wake while its layer is already enabled, and then needs its form worked out
    // again.
    if (IsEnabled()) UpdateVisuals();
}

void PieceLayerGrass::UpdateVisuals() {
    // Dying grass keeps its tile: a new Init would replace the callbacks and forget the flight to
    // the HUD.
    if (IsAlive()) InitializeAfterFrame();
}

Routine PieceLayerGrass::InitializeAfterFrame() {
    co_await NextFrame();
    InitializeAccordingToNeighbours();
}

void PieceLayerGrass::InitializeAccordingToNeighbours() {
    // Found anew each time, so the list holds the neighbours of the present form and not those of
    // an earlier one.
    _colleagues.clear();
    int visualType = 0;
    for (const auto& side : PieceLayerTiledRendererHelper::kSides) {
        PieceLayerGrass* neighbour = FindNeighbour(side.direction);
        if (!neighbour) continue;
        _colleagues.emplace_back(neighbour);
        // The numbers of the sides with grass add up to the look, 0 for grass that stands alone.
        visualType += side.visualType;
    }
    PieceLayerGrassRenderer().Init(
        PieceLayerDef()->Health(), PieceLayerDef()->Size(), visualType, [this] { OnDeathAnimationEnd(); },
        [this] { OnDeathAnimationStart(); });
}

PieceLayerGrass* PieceLayerGrass::FindNeighbour(const Vec3& direction) const {
    static const std::uint32_t kPieces = Physics::Mask({Layers::PIECE});
    std::vector<RayHit> hits;
    // All hits within one size are searched, since another piece can lie before the grass.
    Physics::RayCastAll({Position(), direction}, PieceLayerDef()->Size(), hits, kPieces);
    for (const RayHit& hit : hits) {
        const Piece* piece = hit.collider->Owner().GetComponentInParents<Piece>();
        PieceLayerGrass* grass =
            piece && !piece->IsDisabled() ? piece->PieceLayers().GetLayer<PieceLayerGrass>() : nullptr;
        // Grass without health is passed over though its layer is still enabled. That lets the
        // neighbours close up as soon as it begins to die, and not only when it is gone.
        if (grass && grass->IsEnabled() && grass->IsAlive()) return grass;
    }
    return nullptr;
}

// --- its end

bool PieceLayerGrass::TakeDamage(int damage) {
    if (!PieceLayerBlocker::TakeDamage(damage)) return false;
    const int health = PieceLayerDef()->Health();
    PieceLayerGrassRenderer().Hit(health);
    // Only marked here; PieceGrassSystem finds it and calls Die.
    if (health == 0) SetReadyToAct("ReadyToDie");
    SoundsSystem::Play(SoundIds::GrassTakeDamage(health));
    return true;
}

// Without a form there is no animation to wait for.
void PieceLayerGrass::Die(bool gonnaFlyToHUD) {
    GrassTile* tile = PieceLayerGrassRenderer().Tile();
    if (!tile) return OnDeathAnimationEnd();
    // With a tile nothing else is to be done, for the end comes through the callbacks given to it
    // in Init.
    if (gonnaFlyToHUD) tile->FlyToHUD();
}

void PieceLayerGrass::OnDeathAnimationStart() {
    // The health is 0 by now, so the neighbours no longer find this grass when they look around
    // with the next frame.
    for (const Ref<PieceLayerGrass>& colleague : _colleagues)
        if (colleague && colleague->IsEnabled()) colleague->UpdateVisuals();
}

void PieceLayerGrass::OnDeathAnimationEnd() {
    // A tile that flies to the HUD can report the end at its burst and again after its animation;
    // the second report must change nothing.
    if (!IsEnabled()) return;
    SetIdle();
    DisableLayer();
}

// --- in the interface

void PieceLayerGrass::OnInitForUi(UIType type) {
    PieceLayerBlocker::OnInitForUi(type);
    PieceLayerGrassRenderer().InitForUi();
}

void PieceLayerGrass::ResetFromUi() { PieceLayerGrassRenderer().ResetFromUi(); }
