#pragma once
#include "engine/data/FieldTable.h"

// How far and how strongly power-ups and obstacles reach.
struct PieceParametersData {
    float _dynamitePhysicRadius = 5, _dynamiteDamageRadius = 2, _dynamitePhysicPushForce = 10000;
    float _bombPhysicRadius = 10, _bombDamageRadius = 2, _bombPhysicPushForce = 5000;
    float _starRadius = 3, _cannonProyectileSpeed = 5;
    float _rockExplosionForce = 0, _rockExplosionRadiusOffset = 0;
    float _highlightSpeed = 0, _highlightMinStrengthValue = 0;

    FIELDS(_dynamitePhysicRadius, _dynamiteDamageRadius, _dynamitePhysicPushForce, _bombPhysicRadius, _bombDamageRadius,
           _bombPhysicPushForce, _starRadius, _cannonProyectileSpeed, _rockExplosionForce, _rockExplosionRadiusOffset,
           _highlightSpeed, _highlightMinStrengthValue)
};
