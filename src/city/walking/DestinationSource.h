#pragma once
#include "engine/base/Math.h"

// Tells a walker where to go next.
class IDestinationSource {
public:
    virtual ~IDestinationSource() = default;
    virtual Vec3 NextPosition(const Vec3& spawnOffset, float forceGridSize) = 0;  // 0: its own size of a cell
};
