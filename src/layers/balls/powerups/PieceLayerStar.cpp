/*
 * Gathers the pieces around a star while its animation runs, and hands them over as one list when
 * the light spreads. ConsumeStart keeps the caller's callback and starts the animation, whose
 * events come back here to switch the trigger sphere on and to collect the result. Pieces that
 * enter the sphere are told so and listed; those that leave are told the opposite and struck off.
 * What the light does to the listed pieces is up to the callback.
 */
#include "layers/balls/powerups/PieceLayerStar.h"

#include "core/services/ServiceLocator.h"
#include "layers/balls/FruitSkin.h"
#include "layers/balls/powerups/PieceLayerStarRenderer.h"
#include "level/data/GameData.h"
#include "level/data/GameSettings.h"
#include "level/data/PieceParametersData.h"
#include "pieces/properties/PiecePropertyKinds.h"
#include "presentation/audio/SoundIds.h"
#include "presentation/audio/SoundsSystem.h"

REGISTER_COMPONENT(PieceLayerStar);

PieceLayerStarRenderer& PieceLayerStar::PieceLayerStarRenderer() const {
    return static_cast<::PieceLayerStarRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerStar::OnEnableLayer() {
    PieceLayerPowerup::OnEnableLayer();
    TakeLookAndCollider(*_pieceLayerRenderer, *_starCollider);
    _radius = ServiceLocator::GetService<GameSettings>()->GameData().PieceParametersData()._starRadius;
    PieceLayerStarRenderer().Init(_radius, *_pieceRenderer);
    // The same radius goes to the renderer, so the range shown and the sphere that gathers agree.
    _activationTrigger->SetRadius(_radius);
    _affectedPieces.clear();
    ApplyFruitsReSkin();
}

// One that is taken away while it gathers its light leaves nobody glowing.
void PieceLayerStar::OnDisableLayer() {
    PieceLayerPowerup::OnDisableLayer();
    _activationTrigger->SetEnabled(false);
    // The list is emptied before the triggers go out, so the loop runs over its own copy whatever
    // a trigger sets off.
    for (const Ref<Piece>& piece : std::exchange(_affectedPieces, {}))
        if (piece) piece->ReceiveTrigger(TriggerTypes::UnaffectedByStar);
}

void PieceLayerStar::ConsumeStart(SpreadCallback onSpread, std::function<void()> onFinish) {
    SoundsSystem::Play(SoundIds::ItemStar);
    SetActing("consumeStar");
    _onSpread = std::move(onSpread);
    // Each callback answers to its own animation event: OnChangeColorStart switches the sphere on,
    // AnimationHaveTriggered hands on the list, and OnAnimationEnd reports the finish.
    PieceLayerStarRenderer().Trigger([this] { OnSpread(); }, std::move(onFinish), [this] { ActivateTrigger(); });
}

void PieceLayerStar::OnSpread() {
    _activationTrigger->SetEnabled(false);
    const PieceList affected = std::exchange(_affectedPieces, {});
    // Emptied before the call, so one ConsumeStart gives one spread at most. The list is a local
    // copy, which stays whole even if the callback disables this layer.
    if (const SpreadCallback spread = std::exchange(_onSpread, nullptr)) spread(affected);
}

// --- who is within its reach

Piece* PieceLayerStar::GetPiece(const Collider& collider) const {
    auto* piece = collider.Owner().GetComponentInParents<Piece>();
    // Leaves out the star's own piece and disabled ones. A piece disabled while listed is
    // therefore not struck off on exit; whoever gets the list has to skip it.
    return piece && &piece->Owner() != _pieceTransform && !piece->IsDisabled() ? piece : nullptr;
}

void PieceLayerStar::OnTriggerEnter(Collider& other) {
    Piece* piece = GetPiece(other);
    if (!piece || piece->IsUI()) return;
    const PieceLayer& layer = *piece->ActiveLayer();
    // Either trigger is enough: a piece that shows no glow but answers to Active still belongs in
    // the list.
    if (!layer.HasTrigger(TriggerTypes::AffectedByStar) && !layer.HasTrigger(TriggerTypes::Active)) return;
    piece->ReceiveTrigger(TriggerTypes::AffectedByStar);
    _affectedPieces.emplace_back(piece);
}

void PieceLayerStar::OnTriggerExit(Collider& other) {
    Piece* piece = GetPiece(other);
    if (!piece) return;
    const PieceLayer& layer = *piece->ActiveLayer();
    if (!layer.HasTrigger(TriggerTypes::UnaffectedByStar) && !layer.HasTrigger(TriggerTypes::Active)) return;
    piece->ReceiveTrigger(TriggerTypes::UnaffectedByStar);
    // The piece may be absent from the list, for instance when it was emptied before; then there
    // is nothing to erase.
    const auto listed = std::ranges::find(_affectedPieces, piece);
    if (listed != _affectedPieces.end()) _affectedPieces.erase(listed);
}

// --- its looks

void PieceLayerStar::OnAffectedByStar() { PieceLayerStarRenderer().OnAffectedByStar(); }
void PieceLayerStar::OnUnAffectedByStar() { PieceLayerStarRenderer().OnUnAffectedByStar(); }

void PieceLayerStar::ApplyFruitsReSkin() {
    if (!FruitSkin::IsOn()) return;
    _pieceLayerRenderer->SetMaterial(_fruitsMaterial.Get());
    FruitSkin::Paint(*_pieceLayerRenderer, _pieceLogic->PieceTier(), _fruitsTintColors, _fruitsSpecularColors,
                     _fruitsEmissionColors);
}
