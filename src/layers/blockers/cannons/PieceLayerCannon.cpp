#include "layers/blockers/cannons/PieceLayerCannon.h"

#include "layers/fixtures/obstacles/TurnBasedRotator.h"

REGISTER_COMPONENT(PieceLayerCannon);
REGISTER_COMPONENT(PieceLayerPhysicsCannon);

// One of a later room waits until that is played.
void PieceLayerCannon::RegisterTriggers() {
    PieceLayerCannonBase::RegisterTriggers();
    RegisterTrigger(TriggerTypes::TurnBased, [this](PieceLayerTrigger::Arguments) {
        if (_turnBasedRotator && _turnBasedRotator->IsLive()) _turnBasedRotator->OnTurnDone();
    });
}

void PieceLayerCannon::OnEnableLayer() {
    PieceLayerCannonBase::OnEnableLayer();
    TurnBarrel(PieceLayerDef()->Rotation());
    StackProperty<PiecePropertyKinematic>(*_piecePhysics);
    const auto& turns = PieceLayerDef()->TurnBasedRotationParams();
    if (!turns) return;
    _turnBasedRotator = Owner().AddComponent<TurnBasedRotator>();
    _turnBasedRotator->Setup(*turns, *_cannonMeshTransform);
}

void PieceLayerCannon::OnDisableLayer() {
    if (_turnBasedRotator) _turnBasedRotator->Destroy();
}

void PieceLayerPhysicsCannon::OnEnableLayer() {
    PieceLayerCannonBase::OnEnableLayer();
    TurnBarrel(PieceLayerDef()->InitialRotation());
}
