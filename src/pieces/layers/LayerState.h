#pragma once
#include <string>

class PieceLogic;

// Whether a layer is there at all, and whether it is busy; a busy one keeps its piece reserved.
class LayerState {
public:
    enum class ELayerState { Idle, ReadyToAct, Acting };

    explicit LayerState(PieceLogic& pieceLogic) : _pieceLogic(&pieceLogic) {}

    bool Enabled = false;
    bool Idle() const { return _state == ELayerState::Idle; }
    bool ReadyToAct() const { return _state == ELayerState::ReadyToAct; }
    bool IsActing() const { return _state == ELayerState::Acting; }

    void SetReadyToAct(const std::string& reason);
    void SetActing(const std::string& reason);
    void SetIdle();
    void Reset() { _state = ELayerState::Idle; }

private:
    void Hold(ELayerState state, const std::string& reason);

    ELayerState _state = ELayerState::Idle;
    PieceLogic* _pieceLogic;
    std::string _reservedReason;
};
