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

// On a piece: lets the camera of the board tremble for a moment.
class CameraImpulseSource : public Component {
public:
    float sustainTime = 0.1f;  // before it fades out
    Link<CameraImpulseSettings> signal;

    void GenerateImpulse();

    FIELDS(sustainTime, signal)
};
