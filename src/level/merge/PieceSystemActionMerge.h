#pragma once
#include "engine/base/Math.h"
#include "pieces/layers/PieceSystemAction.h"

class GameData;
class HapticManager;
class OrbSystem;
class Piece;
class PieceLogic;
class PiecesManager;

// Two equal pieces that have found each other: they fly together, and out of them comes the next number.
class PieceSystemActionMerge : public PieceSystemAction {
public:
    static constexpr const char* ReservedReason = "Merging";

    PieceSystemActionMerge(Piece& first, Piece& second, PiecesManager& piecesManager, OrbSystem& orbSystem,
                           HapticManager& hapticManager);

    void Update() override;  // one that goes on the way lets the other one free

private:
    void InitMerge();
    void SetPowerupsForMerge() const;
    void MovePiecesTogether();
    void MoveLayer(Piece& piece, const Quat& rotation, float duration);
    void CheckPiecesMoved(PieceLogic& arrived);
    void Release();

    void DoMerge();
    void TriggerMerge();
    void CreatePiece();

    Ref<Piece> _piece0, _piece1;
    PiecesManager& _piecesManager;
    HapticManager& _hapticManager;
    OrbSystem& _orbSystem;
    const GameData& _gameData;
    Vec3 _rotationAxis{0}, _mergePos{0};
    int _piecesToArrive = 0;
};
