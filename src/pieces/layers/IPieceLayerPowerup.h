#pragma once
#include "engine/base/Math.h"

// What a merge tells the power-ups that take part in it.
class IPieceLayerPowerup {
public:
    virtual void SetRotationAxis(const Vec3& axis) = 0;
    virtual void SetMergedWithPowerUp(bool merged) = 0;

protected:
    ~IPieceLayerPowerup() = default;
};
