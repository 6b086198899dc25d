#pragma once
#include "level/pieces/properties/PieceProperties.h"
#include "shooter/physics/PiecePhysics.h"

// How heavy a piece is.
class PiecePropertyPhysicMass : public PieceProperty {
public:
    PiecePropertyPhysicMass(PiecePhysics& piecePhysics, float mass) : _piecePhysics(&piecePhysics), _mass(mass) {}

protected:
    void OnApplyProperty() override {
        _previousMass = _piecePhysics->PieceMass();
        _piecePhysics->SetPieceMass(_mass);
    }
    void OnUnapplyProperty() override { _piecePhysics->SetPieceMass(_previousMass); }

private:
    PiecePhysics* _piecePhysics;
    float _previousMass = 0, _mass;
};
