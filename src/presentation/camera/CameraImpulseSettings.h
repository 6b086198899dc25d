#pragma once
#include "engine/scene/DataAsset.h"
#include "engine/scene/SceneObject.h"

// How a camera trembles: how far, and how fast.
class CameraImpulseSettings : public DataAsset {
public:
    Vec3 amplitude{0.1f, 0.1f, 0};  // in the world
    float frequency = 12;           // swings a second

    FIELDS(amplitude, frequency)
};
