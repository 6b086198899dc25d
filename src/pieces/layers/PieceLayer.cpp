/*
 * Carries a layer through its life on a piece: Init binds it to the parts of the piece and enables
 * it, Activate adds what only the active layer applies, and DisableLayer takes everything back.
 * What a layer changes on its piece is mostly stacked in the piece's properties with the layer as
 * owner, so one call can undo it. Being busy is kept in _state, which also reserves the piece.
 */
#include "pieces/layers/PieceLayer.h"

#include "pieces/PieceBehaviors.h"
#include "pieces/PieceLogic.h"
#include "pieces/body/PieceLimitRotationBehavior.h"
#include "pieces/body/PiecePhysics.h"
#include "pieces/layers/looks/PieceLayerRenderer.h"
#include "pieces/looks/PieceRenderer.h"
#include "pieces/properties/PiecePropertyKinds.h"

void PieceLayer::Init(PieceLogic& pieceLogic, PiecePhysics& piecePhysics, PieceRenderer& pieceRenderer,
                      PieceBehaviors& pieceBehaviors, PieceProperties& pieceProperties, SceneObject& pieceTransform,
                      std::function<void()> onReadyToAct) {
    _onReadyToAct = std::move(onReadyToAct);
    _pieceLogic = &pieceLogic;
    _piecePhysics = &piecePhysics;
    _pieceRenderer = &pieceRenderer;
    _pieceBehaviors = &pieceBehaviors;
    _pieceProperties = &pieceProperties;
    _pieceTransform = &pieceTransform;
    // A new state starts out as not enabled, so EnableLayer below does its work even on a layer
    // that is used again. It and the pointers must be set before the hooks of the subclass run,
    // since these may stack properties.
    _state.emplace(pieceLogic);
    // Without this, a second Init would register the handlers on top of the old ones.
    _triggers.Clear();
    RegisterTriggers();
    EnableLayer();
    // Comes last because OnEnableLayer may be what sets the look, and without a look no number is
    // set.
    SetupLayerNumber();
}

void PieceLayer::EnableLayer() {
    if (IsEnabled()) return;
    Owner().SetActive(true);
    _state->Enabled = true;
    _state->Reset();
    OnEnableLayer();
}

// Whatever it was busy with holds its piece no longer: there may be another layer below.
void PieceLayer::DisableLayer() {
    if (!IsEnabled()) return;
    if (_pieceLayerRenderer) _pieceLayerRenderer->Disable();
    // The hook runs while the layer still counts as enabled and its properties are still stacked.
    OnDisableLayer();
    UnApplyProperties();
    SetIdle();
    _state->Enabled = false;
    Owner().SetActive(false);
}

// Needs Init first. DisableLayer undoes both steps through UnApplyProperties.
void PieceLayer::Activate() {
    ApplyRotationLimits();
    SetMergeableProperty();
}

void PieceLayer::SetupLayerNumber() {
    if (_pieceLayerRenderer && PieceLayerDef()->IsMergeable())
        _pieceRenderer->SetPieceNumber(_pieceLayerRenderer.Get(), _pieceLogic->PieceTier());
}

void PieceLayer::SetMergeableProperty() { _piecePropertyMerge.Init(*_pieceRenderer, *_pieceLogic, *_piecePhysics); }

void PieceLayer::ApplyRotationLimits() {
    // A piece without this behavior gets no limits.
    if (auto* behavior = _pieceBehaviors->GetPieceBehavior<PieceLimitRotationBehavior>())
        StackProperty<PiecePropertyRotationLimits>(_rotationData, *behavior);
}

// The leading :: is needed because the method PieceLayerRenderer hides the class of that name. The
// look is also remembered, for the number and for DisableLayer.
void PieceLayer::TakeLookAndCollider(::PieceLayerRenderer& look, Collider& collider) {
    _pieceLayerRenderer = look;
    StackProperty<PiecePropertyRenderer>(look, *_pieceRenderer);
    StackProperty<PiecePropertyCollider>(collider, *_piecePhysics);
}

void PieceLayer::UnApplyProperties() {
    _pieceProperties->UnstackAllProperties(*this);
    _piecePropertyMerge.Disable();
}

void PieceLayer::SetReadyToAct(const std::string& reason) {
    // The state changes before the callback, so whoever is told already finds the layer ready and
    // its piece reserved.
    _state->SetReadyToAct(reason);
    if (_onReadyToAct) _onReadyToAct();
}

void PieceLayer::SetActing(const std::string& reason) { _state->SetActing(reason); }

void PieceLayer::SetIdle() { _state->SetIdle(); }

bool PieceLayer::ReceiveTrigger(TriggerTypes type, PieceLayerTrigger::Arguments arguments) {
    // Sent whether or not the layer is enabled; HasTrigger is the one that asks for that.
    return _triggers.SendTrigger(type, arguments);
}

void PieceLayer::InitForUi(UIType type) {
    // The turn left over from play goes first, then a custom rotation may replace it, and the
    // subclass has the last word.
    _pieceTransform->SetLocalRotation(kNoRotation);
    if (_rotationData.InitialCustomRotation()) _piecePhysics->SetRotation(_rotationData.GetCustomRotation());
    OnInitForUi(type);
}

Vec3 PieceLayer::Position() const { return _piecePhysics->Position(); }

Vec3 PieceLayer::GetCenterForChainToConnect() const { return _piecePhysics->RigidBody()->Owner().Position(); }

RigidBody* PieceLayer::GetRigidBodyForChainConnect() const { return _piecePhysics->RigidBody(); }

void PieceLayer::ActivateHighlight(Material* material) { _pieceRenderer->ActivateHighlight(material); }

void PieceLayer::DeactivateHighlight() { _pieceRenderer->DeactivateHighlight(); }

void PieceLayer::AddChildToPieceRenderer(SceneObject& child) { _pieceRenderer->AddChild(child); }

// The child goes to the layer's own object, not to the parent that it had before it was added.
void PieceLayer::RemoveChildFromPieceRenderer(SceneObject& child) { child.SetParent(&Owner()); }
