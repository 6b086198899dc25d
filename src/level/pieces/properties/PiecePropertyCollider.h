#pragma once
#include "engine/physics/colliders/Collider.h"
#include "level/pieces/properties/PieceProperties.h"

class PiecePhysics;

// What others can touch of a piece.
class PiecePropertyCollider : public PieceProperty {
public:
    PiecePropertyCollider(Collider& collider, PiecePhysics& piecePhysics);

protected:
    void OnApplyProperty() override;
    void OnUnapplyProperty() override;

private:
    Link<Collider> _collider;
    PiecePhysics* _piecePhysics;
    Link<SceneObject> _colliderParent;
};
