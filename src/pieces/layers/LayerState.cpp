#include "pieces/layers/LayerState.h"

#include "pieces/PieceLogic.h"

void LayerState::SetReadyToAct(const std::string& reason) { Hold(ELayerState::ReadyToAct, reason); }
void LayerState::SetActing(const std::string& reason) { Hold(ELayerState::Acting, reason); }

// For one reason at a time: whatever it was busy with before no longer counts.
void LayerState::Hold(ELayerState state, const std::string& reason) {
    if (_state != ELayerState::Idle) _pieceLogic->UnReserve(_reservedReason);
    _state = state;
    _reservedReason = reason;
    _pieceLogic->Reserve(reason);
}

void LayerState::SetIdle() {
    _state = ELayerState::Idle;
    _pieceLogic->UnReserve(_reservedReason);
}
