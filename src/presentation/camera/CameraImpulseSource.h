#pragma once
#include "presentation/camera/CameraImpulseSettings.h"

// On a piece: lets the camera of the board tremble for a moment.
class CameraImpulseSource : public Component {
public:
    float sustainTime = 0.1f;  // before it fades out
    Link<CameraImpulseSettings> signal;

    void GenerateImpulse();

    FIELDS(sustainTime, signal)
};
