/*
 * Runs the layer of a numbered ball. Enabling it picks the normal or fruit skin, looks up the
 * render data for the piece's value and dresses the renderer with it; disabling it puts the old
 * mesh back. Triggers raise the value, remove the layer or switch the star glow, and hard enough
 * hits are passed to the renderer.
 */
#include "layers/balls/PieceLayerMerge.h"

#include "core/util/Tags.h"
#include "engine/physics/Contact.h"
#include "engine/render/surfaces/Mesh.h"
#include "layers/balls/FruitSkin.h"
#include "layers/balls/PieceLayerMergeRenderer.h"
#include "pieces/PieceLogic.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/looks/PiecesSkinData.h"
#include "pieces/properties/PiecePropertyKinds.h"

REGISTER_COMPONENT(PieceLayerMerge);

PieceLayerMergeRenderer& PieceLayerMerge::Renderer() const {
    return static_cast<PieceLayerMergeRenderer&>(*_pieceLayerRenderer);
}

void PieceLayerMerge::RegisterTriggers() {
    // Activation and the magic wand raise the number and leave the layer on, unlike a merge or the
    // hammer, which take it off.
    const auto increaseValue = [this](PieceLayerTrigger::Arguments) { _piecePropertyMerge.IncValue(); };
    RegisterTrigger(TriggerTypes::Merge, [this](PieceLayerTrigger::Arguments) { DisableLayer(); });
    RegisterTrigger(TriggerTypes::Active, increaseValue);
    RegisterTrigger(TriggerTypes::BoosterMagicWand, increaseValue);
    RegisterTrigger(TriggerTypes::AffectedByStar,
                    [this](PieceLayerTrigger::Arguments) { Renderer().OnAffectedByStar(); });
    RegisterTrigger(TriggerTypes::UnaffectedByStar,
                    [this](PieceLayerTrigger::Arguments) { Renderer().OnUnAffectedByStar(); });
    RegisterTrigger(TriggerTypes::BoosterHammer, [this](PieceLayerTrigger::Arguments) { Explode(); });
}

void PieceLayerMerge::OnEnableLayer() {
    const PiecesSkinData& skin = FruitSkin::IsOn() ? *_piecesSkinDataFruits : *_piecesSkinData;
    const PieceRenderData& look = skin.PiecesRenderData().GetRenderData(_pieceLogic->PieceValue());

    MeshRenderer* meshFilter = Renderer().MeshFilter();
    // Has to be read before SetMesh, because OnDisableLayer puts this mesh back.
    _originalMesh = meshFilter->GetMesh();
    if (look.CustomMesh()) meshFilter->SetMesh(look.CustomMesh());

    StackProperty<PiecePropertyParticlesColor>(look.ParticlesColor(), *_pieceRenderer);
    TakeLookAndCollider(Renderer(), *_mergeCollider);

    Renderer().SetMaterial(look.Material());
    Renderer().SetPieceProperties(look.MaterialProperties());
    // The limit itself is left out: 1024 gives true, 2048 gives false.
    Renderer().Init(_pieceLogic->PieceValue().PieceValueInScale() < 2048);
}

void PieceLayerMerge::OnDisableLayer() {
    Renderer().MeshFilter()->SetMesh(_originalMesh.Get());
    Renderer().DeInit();
}

void PieceLayerMerge::OnCollision(const Contact& contact) {
    // Only an idle piece that moves faster than the set speed reacts, and the next check leaves
    // out sticky board walls.
    if (!_pieceLogic->IsIdle() || !_piecePhysics->IsVelocityBiggerThan(_velocityBallForCollision)) return;
    if (contact.otherCollider.Owner().Tag() == Tags::STICKY_BOARD_WALL) return;
    Renderer().OnCollision(contact.other.Position(), _piecePhysics->Scale().x);
}

void PieceLayerMerge::Explode() {
    _pieceRenderer->PlayParticle(ParticlesManager::EParticleType::DESTROY_PIECE);
    DisableLayer();
}
