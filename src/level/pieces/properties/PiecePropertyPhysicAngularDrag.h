#pragma once
#include "level/pieces/properties/PieceProperties.h"
#include "shooter/physics/PiecePhysics.h"

// How soon a piece stops turning.
class PiecePropertyPhysicAngularDrag : public PieceProperty {
public:
    PiecePropertyPhysicAngularDrag(PiecePhysics& piecePhysics, float angularDrag)
        : _piecePhysics(&piecePhysics), _angularDrag(angularDrag) {}

protected:
    void OnApplyProperty() override {
        _previousAngularDrag = _piecePhysics->RigidBody()->AngularDrag();
        SetAngularDrag(_angularDrag);
    }
    void OnUnapplyProperty() override { SetAngularDrag(_previousAngularDrag); }

private:
    void SetAngularDrag(float drag) { _piecePhysics->SetDrag(_piecePhysics->RigidBody()->Drag(), drag, true); }

    PiecePhysics* _piecePhysics;
    float _previousAngularDrag = 0, _angularDrag;
};
