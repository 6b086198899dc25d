/*
 * Reacts to pieces that turn ready to act, replacing a divisible blocker by two; the tuning data
 * is held by reference, so it must outlive the system.
 */
#pragma once
#include "level/flow/systems/GameplaySystemBasedOnReadyToAct.h"

class IDivisibleBlocker;
struct PieceParametersData;

// Puts two smaller ones where a rock was hit.
class PieceDivisibleBlockerSystem : public GameplaySystemBasedOnReadyToAct {
public:
    explicit PieceDivisibleBlockerSystem(PiecesManager& piecesManager);

protected:
    void OnPieceLayerReadyToAct(Piece& piece) override;

private:
    void Split(const IDivisibleBlocker& blocker);
    Piece& CreateHalf(const IDivisibleBlocker& blocker, const Vec3& position);

    const PieceParametersData& _pieceParametersData;
};
