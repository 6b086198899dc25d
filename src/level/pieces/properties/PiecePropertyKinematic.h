#pragma once
#include "level/pieces/properties/PieceProperties.h"
#include "shooter/physics/PiecePhysics.h"

// Holds a piece where it is.
class PiecePropertyKinematic : public PieceProperty {
public:
    explicit PiecePropertyKinematic(PiecePhysics& piecePhysics) : _piecePhysics(&piecePhysics) {}

protected:
    void OnApplyProperty() override { _piecePhysics->SetIsKinematic(true); }
    void OnUnapplyProperty() override { _piecePhysics->SetIsKinematic(false); }

private:
    PiecePhysics* _piecePhysics;
};
