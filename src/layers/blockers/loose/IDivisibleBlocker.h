#pragma once
#include "engine/base/Math.h"
#include "pieces/PieceValue.h"
#include "pieces/layers/definitions/PieceLayerTypes.h"

// What its gameplay system must know of an obstacle to make two of one.
class IDivisibleBlocker {
public:
    virtual int GetHealth() const = 0;
    virtual float GetSize() const = 0;
    virtual void DisableLayer() = 0;
    virtual PieceLayerTypes GetTypeOfDivisibleBlocker() const = 0;
    virtual Vec3 Position() const = 0;
    virtual ::PieceValue PieceValue() const = 0;

protected:
    ~IDivisibleBlocker() = default;
};
