#pragma once
#include "layers/fixtures/obstacles/TurnBasedRotationParams.h"
#include "pieces/layers/definitions/PieceLayerBlockerDef.h"

class PieceLayerCannonDef : public LayerDefOf<PieceLayerCannonDef, PieceLayerTypes::Cannon, PieceLayerBlockerDef> {
public:
    float Rotation() const { return _rotation; }
    const std::optional<::TurnBasedRotationParams>& TurnBasedRotationParams() const { return _turnBasedRotationParams; }
    FIELDS_OF(PieceLayerBlockerDef, _rotation, _turnBasedRotationParams)

private:
    float _rotation = 0;
    std::optional<::TurnBasedRotationParams> _turnBasedRotationParams;
};

// One that falls and rolls.
class PieceLayerPhysicsCannonDef
    : public LayerDefOf<PieceLayerPhysicsCannonDef, PieceLayerTypes::PhysicsCannon, PieceLayerBlockerDef> {
public:
    float InitialRotation() const { return _initialRotation; }
    FIELDS_OF(PieceLayerBlockerDef, _initialRotation)

private:
    float _initialRotation = 0;
};
