/*
 * Turns stored angles into rotations, either a random one within the angle of each axis or the
 * fixed custom one.
 */
#include "pieces/properties/RotationPieceData.h"

#include "engine/base/Random.h"

Quat RotationPieceData::GetRandomRotation() const {
    // An angle of 30 allows -30 to 30; a draw of -0.5 gives -15.
    const float x = Random::Range(-1.f, 1.f) * _x.angle;
    const float y = Random::Range(-1.f, 1.f) * _y.angle;
    const float z = Random::Range(-1.f, 1.f) * _z.angle;
    return Euler(x, y, z);
}

Quat RotationPieceData::GetCustomRotation() const { return Euler(_customRotation); }
