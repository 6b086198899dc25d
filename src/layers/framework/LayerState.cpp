#include "layers/framework/LayerState.h"

#include "level/pieces/PieceLogic.h"

void LayerState::SetReadyToAct(const std::string& reason) {
    _reservedReason = reason;
    _state = ELayerState::ReadyToAct;
    _pieceLogic->Reserve(reason);
}

void LayerState::SetActing(const std::string& reason) {
    if (_state == ELayerState::ReadyToAct) _pieceLogic->UnReserve(_reservedReason);
    _state = ELayerState::Acting;
    _pieceLogic->Reserve(reason);
    _reservedReason = reason;
}

void LayerState::SetIdle() {
    _state = ELayerState::Idle;
    _pieceLogic->UnReserve(_reservedReason);
}
